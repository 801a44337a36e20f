// A part of a screen while it is laid out: how much room it wants, and what becomes of it.
#pragma once
#include <string>
#include <vector>
#include "runtime/draw/sprite.h"
#include "runtime/draw/text_layout.h"

namespace rt::sketch {

struct Part;

enum class Flow : unsigned char { Column, Row, Grid, Stack };  // in a stack, all lie on each other

// What it is to the control around it.
enum class Role : unsigned char { None, Text, Picture, On, Off, Hint, Range, Fill, Handle, Viewport, Content };

struct Node {
    std::string name;

    // Layout. Sizes of 0 come from the parts.
    Flow flow = Flow::Column;
    Vector2 padding;
    float gap = 14;
    Vector2 size, least;
    Vector2 grow;          // its share of what is left over
    float align = -1;      // of the parts across the flow: 0 at the start, 1 at the end, below 0 stretched
    float pack = 0;        // of the parts along the flow, where none of them grows
    float column = 0;      // of a grid: the least width of one
    bool scrolls = false;  // what is in its viewport can be moved
    bool folds = false;    // makes do with less height than it needs, and scrolls
    bool hidden = false;   // at first; takes no room
    bool apart = false;    // lies over all of the node around it, outside of the flow
    bool live = false;     // parts may come, go or change later: the others follow
    bool fills = false;    // code adds as many parts as it likes
    std::vector<Node> parts;

    // Looks
    SpritePtr picture;
    Color tint;
    bool solid = false;  // touches do not go through it
    std::string text;
    std::string room;  // the longest text that it must hold
    TextStyle style;
    int lines = 1;

    // Meaning
    Role role = Role::None;
    struct Use {
        int scope;
        const Part* part;
        int entry;
    };
    std::vector<Use> uses;    // the fields that refer to it
    std::vector<int> scopes;  // the components on it whose fields lie inside

    // Results: from the upper left corner of the node around it, y down
    Vector2 wanted, needed;
    float whole = 0;      // height that it needs without scrolling
    bool folded = false;  // and does not get
    Vector2 cell;         // of a grid
    Rect place;
    Vector2 share, sharedUntil;  // where it begins and ends in what a larger parent has left over, 0 to 1
    bool InFlow() const { return !hidden && !apart; }

    Node& Add(Node part) { return parts.emplace_back(std::move(part)); }
};

// Widths first, then heights, since texts break into lines. Only if there is too little room, what folds scrolls.
void Arrange(Node& top, Vector2 size);

}  // namespace rt::sketch
