#pragma once

class TextBox;
class Window;

// Makes the box of an e-mail address a link: in small letters, underlined, and a double click begins a letter
// that greets whoever stands in `name`.
void linkToMail(Window &window, TextBox *address, const TextBox *name);
