/*
 * Declares a static class without members, so nothing here ever runs.
 */
namespace Vellicor.Testing;

static class Placeholder;
