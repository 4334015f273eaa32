using System.Reflection;
using System.Text.Json;

namespace Vellicor.Game.Tests;

/// <summary>Loads saves that have been damaged at random.</summary>
public class DamageTests
{
    const int AttemptCount = 2000;

    /// <summary>The longest part of a text, in characters, that is removed or repeated.</summary>
    const int MaxDamageLength = 39;

    /// <summary>The characters that replace others. They have a meaning in JSON, or separate lists in a save.</summary>
    const string ReplacingCharacters = "\"{}[],:0-9ae._|";

    /// <summary>The parts of a save. Each is a text, which usually is JSON.</summary>
    static readonly FieldInfo[] parts = typeof(SaveDataClass).GetFields();

    /// <summary>A part that isn't valid JSON any more must be refused, because the next save would replace what is left of it.</summary>
    [Fact]
    public void However_a_save_is_damaged_it_is_refused_or_can_be_played()
    {
        using var play = Headless.NewPlayer(seed: 11);
        string undamagedSave = FullSave.Create(play);
        var random = new Random(5);

        int refusedSaves = 0;
        for (int attempt = 0; attempt < AttemptCount; attempt++)
        {
            var save = Json.Read<SaveDataClass>(undamagedSave);
            (string partName, string damagedText) = DamageOnePart(save, random);

            var player = new UserData();
            bool isLoaded = SaveData.TryRead(player, save);

            if (MustBeRefused(partName, damagedText))
                Assert.False(isLoaded, $"{partName} was loaded although it is damaged: {damagedText}");
            if (isLoaded)
                PlayOn(player);
            else
                refusedSaves++;
        }

        Assert.True(refusedSaves >= AttemptCount / 10, "Hardly any save was refused, so the damage was too small.");
    }

    /// <summary>The game must be able to go on with what it has loaded.</summary>
    static void PlayOn(UserData player)
    {
        DataManager.Instance.userData = player;
        player.GetSaveData().ToJson();
        player.Update();
    }

    static (string PartName, string DamagedText) DamageOnePart(SaveDataClass save, Random random)
    {
        FieldInfo part = parts[random.Next(parts.Length)];
        string damagedText = Damage((string?)part.GetValue(save) ?? "", random);
        part.SetValue(save, damagedText);
        return (part.Name, damagedText);
    }

    /// <summary>Cuts off the end of a text, removes a part, repeats a part elsewhere, or replaces a character.</summary>
    static string Damage(string text, Random random)
    {
        if (text.Length == 0)
            return "]";
        int position = random.Next(text.Length);
        int length = Math.Min(random.Next(1, MaxDamageLength + 1), text.Length - position);
        return random.Next(4) switch
        {
            0 => text[..position],
            1 => text.Remove(position, length),
            2 => text.Insert(position, text.Substring(random.Next(text.Length - length + 1), length)),
            _ => text.Remove(position, 1).Insert(position, ReplacingCharacters[random.Next(ReplacingCharacters.Length)].ToString()),
        };
    }

    /// <summary>An empty part is that of a new player, and the game can do without the list of restored purchases.</summary>
    static bool MustBeRefused(string partName, string text) =>
        partName != nameof(SaveDataClass._restorePurchaseData) && text.Length > 0 && !IsJson(partName, text);

    static bool IsJson(string partName, string text)
    {
        // Two parts contain two lists each.
        string[] lists = partName switch
        {
            nameof(SaveDataClass._userRuneInventoryData) => text.Split('_'),
            nameof(SaveDataClass._archivementData) => text.Split('|'),
            _ => [text],
        };
        return lists.Take(2).All(IsEmptyOrJson);
    }

    static bool IsEmptyOrJson(string text)
    {
        try
        {
            using JsonDocument document = JsonDocument.Parse(text, new JsonDocumentOptions { AllowTrailingCommas = true });
            return true;
        }
        catch (JsonException)
        {
            return text.Length == 0;
        }
    }
}
