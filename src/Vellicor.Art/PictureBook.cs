using System.Reflection;

namespace Vellicor.Art;

/// <summary>
/// Marks the method that draws one family of pictures: static, takes the name within the family, gives the picture or null
/// when it knows no such name. Names are "family/rest", such as "ItemIcon/ring_01" or "Unit/Champion/attack/4".
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class PicturesAttribute(string family) : Attribute
{
    public string Family { get; } = family;
}

/// <summary>Every picture of the game by its name.</summary>
public static class PictureBook
{
    static readonly Dictionary<string, Func<string, Picture?>> families = ReadFamilies();

    public static Picture? Find(string name)
    {
        int slash = name.IndexOf('/');
        return slash > 0 && families.TryGetValue(name[..slash], out var find) ? find(name[(slash + 1)..]) : null;
    }

    static Dictionary<string, Func<string, Picture?>> ReadFamilies()
    {
        const BindingFlags anyStatic = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;
        var found = new Dictionary<string, Func<string, Picture?>>(StringComparer.Ordinal);
        foreach (Type type in typeof(PictureBook).Assembly.GetTypes())
            foreach (MethodInfo method in type.GetMethods(anyStatic))
                foreach (PicturesAttribute mark in method.GetCustomAttributes<PicturesAttribute>())
                    found.Add(mark.Family, method.CreateDelegate<Func<string, Picture?>>());
        return found;
    }
}
