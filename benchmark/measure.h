#pragma once

#include "desk.h"
#include "mainwindow/mainwindow.h"

#include <gtest/gtest.h>

#include <functional>

// The daily steps, timed in a workshop of ten years (workshop/*.sql tell what it holds). Each folder of the
// program has its file here, and `./bench NAME` runs the groups whose name holds NAME:
//
//     static const Group customers("customers", [](Bench &bench) {
//         Screen form = bench.opening("Open the customers", "Form4");
//         form.type("Text1", "25000");
//         bench.step("Show a customer", [&] { form.click("Command3D4"); });
//         EXPECT_EQ(form.text("Text1"), "25000");
//     });

constexpr double unnoticed = 100;   // milliseconds: the aim of a step that names no other
constexpr double wholeTable = 1000; // the aim of a step that reads a year or changes thousands of rows
constexpr double patienceOfASave = 30000;

// The tests' Desk in the ten-year workshop: questions are answered with `answer`, and writes wait for the
// disk. What a group stores is gone for the next one.
class Bench : public Desk
{
public:
    using Work = std::function<void()>;
    explicit Bench(const QString &folder);

    // Times the work until the windows are painted, and lists the messages that it showed. When the work
    // throws, shows an error or fails an EXPECT, the group has failed.
    void step(const QString &name, const Work &work, double aim = unnoticed);
    // A step that can be repeated: the quickest of five runs counts.
    void repeat(const QString &name, const Work &work, double aim = unnoticed);
    // A step of the database layer. Its aim is twice the time of `bare`, the same work in bare SQL.
    void compare(const QString &name, const Work &work, const Work &bare);
    // A step that ends with the first pages of printouts on the screen. No printout may be empty.
    void printing(const QString &name, const Work &work, double aim = unnoticed);
    // Prints the result of a step that the caller has timed.
    void report(const QString &name, double time, double aim, const QString &remark = {});
    // The step of opening a window.
    Screen opening(const QString &step, const QString &window, const Handover &given = {});
    // The button of a register that has this role: "save", "last", "previous".
    static QString button(const Screen &form, const QString &role);

    std::unique_ptr<Form2> mainWindow;

private:
    double timed(const Work &work);
};

struct Group {
    Group(const char *name, void (*steps)(Bench &));
};

double milliseconds(const Bench::Work &work);
