namespace Vellicor.LocalServer;

static class Placeholder;
