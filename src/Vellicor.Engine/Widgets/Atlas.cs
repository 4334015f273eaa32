namespace Vellicor.Engine;

/// <summary>
/// A group of pictures, such as all item icons. The full name of a picture consists of the atlas, a slash and its own name, such as "Kit/white".
/// </summary>
public sealed record Atlas(string Name);
