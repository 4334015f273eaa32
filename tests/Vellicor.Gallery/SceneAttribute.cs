namespace Vellicor.Gallery;

/// <summary>Marks a method that builds a scene: a screen, a window or a part of one, as a player could see it. The method gets the root of an empty canvas.</summary>
public sealed class SceneAttribute(string name) : RegisteredAttribute
{
    public string Name { get; } = name;
}
