/*
 * Declares an empty static class in the namespace of the game.
 */
namespace Vellicor.Game;

static class Placeholder;
