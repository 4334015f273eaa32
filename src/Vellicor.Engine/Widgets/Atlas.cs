namespace Vellicor.Engine;

/// <summary>A group of pictures, such as all item icons. Its name and a slash begin the full name of each picture.</summary>
public sealed record Atlas(string Name);
