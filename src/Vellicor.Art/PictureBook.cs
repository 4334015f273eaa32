using System.Reflection;

namespace Vellicor.Art;

/// <summary>
/// Marks the static method that finds the pictures of one family. The full name of a picture has the form "family/rest", such as "Unit/Champion/attack/4".
/// The method receives the rest, and returns null if there is no such picture.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class PicturesAttribute(string family) : Attribute
{
    public string Family { get; } = family;
}

/// <summary>Finds every picture of the game by its name.</summary>
public static class PictureBook
{
    /// <summary>
    /// The method that finds the pictures of each family. The family is the first part of a picture's name, such as "Unit" in "Unit/Champion/attack/4".
    /// </summary>
    static readonly Dictionary<string, Func<string, Picture?>> finders = CollectFinders();

    /// <summary>The picture of a name such as "Unit/Champion/attack/4", or null if there is none.</summary>
    public static Picture? Find(string name)
    {
        int slash = name.IndexOf('/');
        if (slash <= 0 || !finders.TryGetValue(name[..slash], out Func<string, Picture?>? find))
            return null;
        return find(name[(slash + 1)..]);
    }

    static Dictionary<string, Func<string, Picture?>> CollectFinders()
    {
        const BindingFlags anyStatic = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;
        var collected = new Dictionary<string, Func<string, Picture?>>(StringComparer.Ordinal);
        foreach (MethodInfo method in typeof(PictureBook).Assembly.GetTypes().SelectMany(type => type.GetMethods(anyStatic)))
            foreach (PicturesAttribute attribute in method.GetCustomAttributes<PicturesAttribute>())
                collected.Add(attribute.Family, method.CreateDelegate<Func<string, Picture?>>());
        return collected;
    }
}
