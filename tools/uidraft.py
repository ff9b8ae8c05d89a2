"""Drafts the .ui file of a new window from a few lines, in the look that all windows share.

The .ui file is what counts: once it is there, it is kept by hand or in Qt Designer, and the draft is thrown away.
A draft is a Python script run from this folder:

    from uidraft import *

    draft("../src/registers/costcentres.ui", "Form91", "Cadastro de Centros de Custo",
          toolbar(button("Command3D17", "Gravar", "document-save", "save"), ..., gap, ...),
          frame("Frame3D1", "",
                row(("Código:", text("Text1", column="XCONPG", rule="show", readOnly=True, width=70)),
                    ("Nome:", text("Text2", column="XCONTA", rule="always", keys="Name", maxLength=50)))))

A row is a line of (label, control) pairs; labels and controls stand in columns. `span=3` lets a control run on over
the next pairs, `width` fixes its width and `least` only the smallest one, and every other keyword becomes a property
of the control. Several controls that belong together stand in one cell as a list. Labels may be plain texts or
label("Label3", "I.E.:").

overlay(grid("MSFlexGrid1")) and overlay(frame("Frame2", "CPF/CNPJ", ...)) are hidden at first and shown over a part
of the window (see overlay.h).
"""

from xml.sax.saxutils import escape

HEADERS = {  # our controls, what they extend and where they are
    "TextBox": ("QLineEdit", "platform/controls/textbox.h"),
    "MemoBox": ("QPlainTextEdit", "platform/controls/textbox.h"),
    "DateBox": ("QLineEdit", "platform/controls/datebox.h"),
    "MoneyBox": ("QLineEdit", "platform/controls/moneybox.h"),
    "ComboBox": ("QComboBox", "platform/controls/choices.h"),
    "CheckBox": ("QCheckBox", "platform/controls/choices.h"),
    "OptionFrame": ("QFrame", "platform/controls/choices.h"),
    "Button": ("QPushButton", "platform/controls/button.h"),
    "ResultList": ("QListView", "platform/controls/resultlist.h"),
    "Grid": ("QTableWidget", "platform/controls/grid.h"),
}
OURS = {"column", "rule", "cut", "keys", "caption", "picture", "role", "sign", "monthOnly", "value"}


class Node:
    def __init__(self, kind, name, children=None, **properties):
        self.kind, self.name, self.children = kind, name, children or []
        self.span = properties.pop("span", 1)
        self.width = properties.pop("width", None)
        self.least = properties.pop("least", None)
        self.height = properties.pop("height", None)
        self.properties = properties


def text(name, **p): return Node("TextBox", name, **p)
def memo(name, **p): return Node("MemoBox", name, **p)
def date(name, **p): return Node("DateBox", name, **{"width": 95, **p})
def money(name, **p): return Node("MoneyBox", name, **{"width": 110, **p})
def combo(name, editable=True, **p): return Node("ComboBox", name, editable=editable, **p)
def check(name, caption, **p): return Node("CheckBox", name, text=caption, **p)
def option(name, caption, value, **p): return Node("QRadioButton", name, text=caption, value=value, **p)
def options(name, *buttons, **p): return Node("OptionFrame", name, list(buttons), **p)
def label(name, caption, **p): return Node("QLabel", name, text=caption, **p)
def grid(name, **p): return Node("Grid", name, **p)
def calendar(name, **p): return Node("QCalendarWidget", name, **p)
def results(name="List1"): return Node("ResultList", name)


def button(name, caption, picture="", role="", **p):
    if picture:
        p.update(caption=caption, picture=picture)
    else:
        p.update(text=caption)
    if role:
        p.update(role=role)
    return Node("Button", name, **p)


gap = "gap"
def toolbar(*buttons): return ("toolbar", buttons)
def row(*pairs): return ("row", pairs)
def frame(name, title, *rows): return ("frame", name, title, rows)
def overlay(part): return ("overlay", part)


class Writer:
    def __init__(self):
        self.lines, self.used, self.tabs, self.labels = [], set(), [], 0

    def put(self, depth, line): self.lines.append(" " * depth + line)

    def property(self, depth, name, value):
        if isinstance(value, bool):
            inner = f"<bool>{str(value).lower()}</bool>"
        elif isinstance(value, int):
            inner = f"<number>{value}</number>"
        elif name == "buddy":
            inner = f"<cstring>{value}</cstring>"
        else:
            inner = f"<string>{escape(value)}</string>"
        own = ' stdset="0"' if name in OURS else ""
        self.put(depth, f'<property name="{name}"{own}>{inner}</property>')

    def size(self, depth, node):
        if node.width is None and node.height is None and node.least is None:
            return
        width, height = node.width, node.height
        self.put(depth, f'<property name="minimumSize"><size><width>{width or node.least or 0}</width>'
                        f'<height>{height or 0}</height></size></property>')
        if width is None and height is None:
            return
        self.put(depth, f'<property name="maximumSize"><size><width>{width or 16777215}</width>'
                        f'<height>{height or 16777215}</height></size></property>')

    def widget(self, depth, node):
        self.used.add(node.kind)
        self.put(depth, f'<widget class="{node.kind}" name="{node.name}">')
        for name, value in node.properties.items():
            self.property(depth + 1, name, value)
        self.size(depth + 1, node)
        if node.children:
            self.line_of(depth + 1, node.children, margin=0)
        self.put(depth, "</widget>")
        if node.kind in HEADERS and node.kind not in ("OptionFrame", "ResultList") or node.kind in (
                "QRadioButton", "QCalendarWidget"):
            self.tabs.append(node.name)

    def line_of(self, depth, nodes, margin=None):
        self.put(depth, '<layout class="QHBoxLayout">')
        if margin is not None:
            for side in ("left", "top", "right", "bottom"):
                self.property(depth + 1, side + "Margin", margin)
        for node in nodes:
            self.put(depth + 1, "<item>")
            self.widget(depth + 2, node)
            self.put(depth + 1, "</item>")
        if not any(node.width is None and node.kind in ("TextBox", "ComboBox", "MemoBox") for node in nodes):
            self.stretch(depth + 1)
        self.put(depth, "</layout>")

    def stretch(self, depth):
        self.put(depth, '<item><spacer><property name="orientation"><enum>Qt::Horizontal</enum></property>'
                        '<property name="sizeHint" stdset="0"><size><width>0</width><height>0</height></size>'
                        '</property></spacer></item>')

    def cell(self, depth, line, column, span, node):
        align = ' alignment="Qt::AlignLeft"' if isinstance(node, Node) and node.width and not node.height else ""
        self.put(depth, f'<item row="{line}" column="{column}" colspan="{span}"{align}>')
        if isinstance(node, list):
            self.line_of(depth + 1, node)
        else:
            self.widget(depth + 1, node)
        self.put(depth, "</item>")

    def rows(self, depth, rows):
        columns = max(sum(self.span_of(control) for _, control in pairs) for _, pairs in rows)
        stretch = ",".join(["0,1"] * columns)
        self.put(depth, f'<layout class="QGridLayout" columnstretch="{stretch}">')
        for line, (_, pairs) in enumerate(rows):
            column = 0
            for caption, control in pairs:
                first = control[0] if isinstance(control, list) else control
                if caption:
                    if not isinstance(caption, Node):
                        self.labels += 1
                        caption = Node("QLabel", f"caption{self.labels}", text=caption)
                    if first.kind in HEADERS and first.kind != "OptionFrame":
                        caption.properties["buddy"] = first.name
                    self.cell(depth + 1, line, column, 1, caption)
                reach = self.span_of(control) * 2 - 1
                if caption:
                    self.cell(depth + 1, line, column + 1, reach, control)
                else:
                    self.cell(depth + 1, line, column, reach + 1, control)
                column += reach + 1
        self.put(depth, "</layout>")

    def frame(self, depth, part):
        _, name, title, rows = part
        self.put(depth, f'<widget class="QGroupBox" name="{name}">')
        self.property(depth + 1, "title", title)
        self.rows(depth + 1, rows)
        self.put(depth, "</widget>")

    def prompt(self, depth, part):
        _, name, title, rows = part
        self.put(depth, f'<widget class="QFrame" name="{name}">')
        self.property(depth + 1, "visible", False)
        self.put(depth + 1, '<property name="frameShape"><enum>QFrame::StyledPanel</enum></property>')
        self.put(depth + 1, '<layout class="QVBoxLayout">')
        self.labels += 1
        self.put(depth + 2, "<item>")
        self.widget(depth + 3, Node("QLabel", f"caption{self.labels}", text=title))
        self.put(depth + 2, "</item>")
        self.put(depth + 2, "<item>")
        self.rows(depth + 3, rows)
        self.put(depth + 2, "</item>")
        self.put(depth + 1, "</layout>")
        self.put(depth, "</widget>")

    @staticmethod
    def span_of(control): return control[0].span if isinstance(control, list) else control.span


def draft(path, window, title, *parts):
    w = Writer()
    w.put(1, f'<widget class="QWidget" name="{window}">')
    w.property(2, "windowTitle", title)
    w.put(2, '<layout class="QVBoxLayout">')
    covers, bars = [], []
    for part in parts:
        if isinstance(part, Node):
            if part.kind == "ResultList":
                covers.append(part)
                continue
            w.put(3, "<item>")
            w.widget(4, part)
            w.put(3, "</item>")
        elif part[0] == "toolbar":
            before = list(w.tabs)
            w.put(3, "<item>")
            w.put(4, '<layout class="QHBoxLayout"><property name="spacing"><number>2</number></property>')
            for node in part[1]:
                if node == gap:
                    w.stretch(5)
                    continue
                w.put(5, "<item>")
                w.widget(6, node)
                w.put(5, "</item>")
            w.put(4, "</layout>")
            w.put(3, "</item>")
            if any(isinstance(node, Node) and node.properties.get("picture") for node in part[1]):
                # The captions of the buttons appear in this strip.
                w.put(3, '<item><spacer><property name="orientation"><enum>Qt::Vertical</enum></property>'
                         '<property name="sizeType"><enum>QSizePolicy::Fixed</enum></property>'
                         '<property name="sizeHint" stdset="0"><size><width>0</width><height>16</height></size>'
                         '</property></spacer></item>')
            bars += w.tabs[len(before):]
            w.tabs = before
        elif part[0] == "frame":
            w.put(3, "<item>")
            w.frame(4, part)
            w.put(3, "</item>")
        elif part[0] == "overlay":
            covers.append(part[1])
    if not w.used & {"MemoBox", "Grid"}:  # nothing there could use more height
        w.put(3, '<item><spacer><property name="orientation"><enum>Qt::Vertical</enum></property>'
                 '<property name="sizeHint" stdset="0"><size><width>0</width><height>0</height></size></property>'
                 '</spacer></item>')
    w.put(2, "</layout>")
    for part in covers:  # laid over the window, outside its layout
        if not isinstance(part, Node):
            w.prompt(2, part)
            continue
        if part.kind != "ResultList":  # a ResultList hides itself
            part.properties["visible"] = False
        w.widget(2, part)
    w.put(1, "</widget>")

    out = ['<?xml version="1.0" encoding="UTF-8"?>', '<ui version="4.0">', f" <class>{window}</class>"] + w.lines
    out.append(" <customwidgets>")
    for kind in sorted(w.used & HEADERS.keys()):
        extends, header = HEADERS[kind]
        out.append(f"  <customwidget><class>{kind}</class><extends>{extends}</extends><header>{header}</header></customwidget>")
    out.append(" </customwidgets>")
    out.append(" <tabstops>")
    out += [f"  <tabstop>{name}</tabstop>" for name in w.tabs + bars]
    out += [" </tabstops>", "</ui>", ""]
    with open(path, "w", encoding="utf-8") as file:
        file.write("\n".join(out))


# The toolbar that nearly every register has; the arguments name its buttons from "Gravar" to "Último".
def register_buttons(save, delete, clear, exit, first, previous, next, last, search=None, before_exit=(), after=()):
    return toolbar(
        button(save, "Gravar", "document-save", "save"),
        button(delete, "Excluir", "edit-delete", "delete"),
        *([button(search, "Consultar", "edit-find", "search")] if search else []),
        button(clear, "Limpar", "edit-clear", "clear"),
        *before_exit,
        button(exit, "Sair", "application-exit", "exit"),
        gap,
        button(first, "Primeiro", "go-first", "first"),
        button(previous, "Anterior", "go-previous", "previous"),
        button(next, "Próximo", "go-next", "next"),
        button(last, "Último", "go-last", "last"),
        *after)
