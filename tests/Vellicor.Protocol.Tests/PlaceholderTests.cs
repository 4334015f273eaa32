/*
 * Declares a static class without members, which does nothing by itself.
 */
namespace Vellicor.Protocol;

static class Placeholder;
