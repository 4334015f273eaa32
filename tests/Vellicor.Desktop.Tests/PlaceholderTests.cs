/*
 * Declares an empty static class without any members or behaviour.
 */
namespace Vellicor.Desktop;

static class Placeholder;
