// What sketched screens are put together from.
#pragma once
#include "runtime/standin/art/icons.h"
#include "runtime/standin/screen/node.h"
#include "runtime/standin/style.h"

namespace rt::sketch {

enum class Tone : unsigned char { Plain, Main, Danger };
Tone ToneOf(const Words& meaning);  // gold for what leads on, red for what cannot be taken back

Node Row(float gap = 14, float align = .5f);
Node Column(float gap = 14);
Node Grid(float column, float gap = 14);  // as many columns as fit, none narrower than this
Node Layers();                            // all parts on each other, each as large as the whole
Node Spring();                            // takes what is left over
Node On(const style::Surface& surface, Node content);

Node Text(std::string text, float size, Color color = style::ink, bool bold = false);
Node Centered(Node text);
Node Picture(SpritePtr picture, Vector2 size);
Node IconNode(const Icon& icon, float side, Color color = style::ink);

Node Button(std::string caption, const Icon* icon, Tone tone = Tone::Plain);
Node IconButton(const Icon& icon, float side);
Node TileButton(std::string caption, const Icon& icon, const std::string& address, float side);  // a large icon over its caption
Node Chip(std::string caption, float height = style::chipHeight);                                // a toggle
Node Heading(std::string text);
Node Rule();  // a thin line between two texts
Node Panel();
Node Bar(Color color, float height = 22);  // empty at first
Node Slider(Color color);

}  // namespace rt::sketch
