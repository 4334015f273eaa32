using System.Buffers.Binary;
using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using System.Text.RegularExpressions;

namespace Vellicor.Game.Tests;

/// <summary>
/// The texts that the game shows: every text in its program that holds Korean letters, and whatever is handed to the language table as it
/// stands. They are read from the built assembly, where joined and escaped texts stand whole.
/// </summary>
public static partial class SourceTexts
{
    const byte LoadText = 0x72, Call = 0x28, Jump = 0x38, ShortJump = 0x2B;

    /// <summary>The last byte of what is loaded or called says in which table it stands.</summary>
    const byte Texts = 0x70, Methods = 0x06;

    public static bool IsKorean(string text) => Korean().IsMatch(text);

    public static IEnumerable<string> In(Assembly assembly)
    {
        using var file = new PEReader(File.OpenRead(assembly.Location));
        MetadataReader reader = file.GetMetadataReader();
        var texts = new HashSet<string>();
        for (UserStringHandle text = MetadataTokens.UserStringHandle(1); !text.IsNil; text = reader.GetNextHandle(text))
            if (IsKorean(reader.GetUserString(text)))
                texts.Add(reader.GetUserString(text));
        foreach (MethodDefinition method in reader.MethodDefinitions.Select(reader.GetMethodDefinition).Where(method => method.RelativeVirtualAddress != 0))
            texts.UnionWith(TranslatedIn(file.GetMethodBody(method.RelativeVirtualAddress).GetILBytes()!, reader));
        return texts.Where(text => text.Length > 0);
    }

    /// <summary>The Korean texts of the language table that the game no longer contains.</summary>
    public static IEnumerable<string> FindDeleted()
    {
        IEnumerable<string> texts = In(typeof(Locale).Assembly).Select(text => text.ReplaceLineEndings("\n").Replace("/r/n", "\n"));
        return LocaleData.SourceTexts.Where(IsKorean).Except(texts);
    }

    /// <summary>A text may be one of several that a condition chooses from: then a jump leads from it to the call.</summary>
    static IEnumerable<string> TranslatedIn(byte[] code, MetadataReader reader)
    {
        for (int i = 0; i + 5 < code.Length; i++)
        {
            if (code[i] != LoadText || code[i + 4] != Texts)
                continue;
            int next = i + 5;
            while (code[next] is Jump or ShortJump)
                next += code[next] == Jump ? 5 + Number(next + 1) : 2 + (sbyte)code[next + 1];
            if (code[next] == Call && code[next + 4] == Methods
                && IsTranslation(reader.GetMethodDefinition(MetadataTokens.MethodDefinitionHandle(Number(next + 1) & 0xFFFFFF)), reader))
                yield return reader.GetUserString(MetadataTokens.UserStringHandle(Number(i + 1) & 0xFFFFFF));
        }

        int Number(int place) => BinaryPrimitives.ReadInt32LittleEndian(code.AsSpan(place));
    }

    static bool IsTranslation(MethodDefinition called, MetadataReader reader) =>
        reader.GetString(called.Name) == nameof(Locale.Text) && reader.GetString(reader.GetTypeDefinition(called.GetDeclaringType()).Name) == nameof(Locale);

    [GeneratedRegex(@"[\u1100-\u11FF\u3130-\u318F\uAC00-\uD7A3]")]
    private static partial Regex Korean();
}
