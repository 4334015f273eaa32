using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using System.Text.RegularExpressions;

namespace Vellicor.Game.Tests;

/// <summary>
/// The texts that the game shows: every text in its program that holds Korean letters. They are read from the built
/// assembly, where joined and escaped texts stand whole.
/// </summary>
public static partial class SourceTexts
{
    public static IEnumerable<string> In(Assembly assembly)
    {
        using var file = new PEReader(File.OpenRead(assembly.Location));
        MetadataReader reader = file.GetMetadataReader();
        for (UserStringHandle text = MetadataTokens.UserStringHandle(1); !text.IsNil; text = reader.GetNextHandle(text))
            if (Korean().IsMatch(reader.GetUserString(text)))
                yield return reader.GetUserString(text);
    }

    [GeneratedRegex(@"[\u1100-\u11FF\u3130-\u318F\uAC00-\uD7A3]")]
    private static partial Regex Korean();
}
