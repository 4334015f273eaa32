namespace Vellicor.Engine;

/// <summary>A family of pictures. A sprite shows one of them by its name.</summary>
public sealed record Atlas(string Name);
