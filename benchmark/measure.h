#pragma once

#include "desk.h"

#include <gtest/gtest.h>

#include <functional>

// The daily steps, timed in a workshop of ten years (workshop/*.sql tell what it holds). Each folder of the
// program has its file here, and `./bench NAME` runs the groups that have NAME in theirs:
//
//     static const Group customers("customers", [](Bench &bench) {
//         Screen form = bench.opening("Open the customers", "Form4");
//         form.type("Text1", "25000");
//         bench.step("Show a customer", [&] { form.click("Command3D4"); });
//         EXPECT_EQ(form.text("Text1"), "25000");
//     });

constexpr double unnoticed = 100; // milliseconds: the aim of a step that names no other

// A desk of the tests in that workshop: questions are answered with `answer`, and writes wait for the disk.
// What a group stores is gone for the next one.
class Bench : public Desk
{
public:
    using Work = std::function<void()>;
    explicit Bench(const QString &folder);

    // Times the work until the windows are painted, and lists the messages that it showed. When it throws,
    // shows an error or fails an EXPECT, the group has failed.
    void step(const QString &name, const Work &work, double aim = unnoticed);
    // The same for work that can be repeated: the quickest of five times counts.
    void repeat(const QString &name, const Work &work, double aim = unnoticed);
    // The same, beside what bare SQL takes for it.
    void compare(const QString &name, const Work &work, const Work &bare, double aim = unnoticed);
    // The step of opening a window.
    Screen opening(const QString &step, const QString &window, const Handover &given = {},
                   double aim = unnoticed);

private:
    double timed(const Work &work);
    void report(const QString &name, double time, double aim, const QString &remark = {});
};

struct Group {
    Group(const char *name, void (*steps)(Bench &));
};

double milliseconds(const Bench::Work &work);
