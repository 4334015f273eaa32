/*
 * Declares an empty static class, without any state or behaviour.
 */
namespace Vellicor.Engine;

static class Placeholder;
