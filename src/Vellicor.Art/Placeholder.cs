/*
 * Declares a static type that has no members or state.
 */
namespace Vellicor.Art;

static class Placeholder;
