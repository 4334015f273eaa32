namespace Vellicor.Testing;

/// <summary>Something that must not be.</summary>
public sealed class Trouble(string what) : Exception(what);
