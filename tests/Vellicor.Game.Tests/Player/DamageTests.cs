using System.Reflection;
using System.Text.Json;
using Vellicor.Testing;

namespace Vellicor.Game.Tests;

public class DamageTests
{
    const int Attempts = 2000;
    const string marks = "\"{}[],:0-9ae._|";

    static readonly FieldInfo[] parts = typeof(SaveDataClass).GetFields();

    /// <summary>However a part is damaged, loading ends; and what isn't JSON any more is never taken for the player's state.</summary>
    [Fact]
    public void Damaged_saves_neither_crash_nor_count_as_loaded()
    {
        using var play = Headless.NewPlayer(seed: 11);
        string whole = FullSave.Play(play);
        var random = new Random(5);
        int refused = 0;
        for (int attempt = 0; attempt < Attempts; attempt++)
        {
            var save = Json.Read<SaveDataClass>(whole);
            FieldInfo part = parts[random.Next(parts.Length)];
            string damaged = Damage((string?)part.GetValue(save) ?? "", random);
            part.SetValue(save, damaged);
            var player = new UserData();
            bool isLoaded = SaveData.TryRead(player, save);
            refused += isLoaded ? 0 : 1;
            if (part.Name != nameof(SaveDataClass._restorePurchaseData) && damaged.Length > 0 && !IsJson(part.Name, damaged))
                Assert.False(isLoaded, $"{part.Name} was taken for good: {damaged}");
            if (!isLoaded)
                continue;
            DataManager.Instance.userData = player;
            player.GetSaveData().ToJson();
            player.Update();
        }
        Assert.InRange(refused, Attempts / 10, Attempts);
    }

    static string Damage(string text, Random random)
    {
        if (text.Length == 0)
            return "]";
        int place = random.Next(text.Length), length = Math.Min(random.Next(1, 40), text.Length - place);
        return random.Next(4) switch
        {
            0 => text[..place],
            1 => text.Remove(place, length),
            2 => text.Insert(place, text.Substring(random.Next(text.Length - length + 1), length)),
            _ => text.Remove(place, 1).Insert(place, marks[random.Next(marks.Length)].ToString()),
        };
    }

    static bool IsJson(string part, string text)
    {
        // Two parts hold two lists each.
        string[] texts = part switch
        {
            nameof(SaveDataClass._userRuneInventoryData) => text.Split('_'),
            nameof(SaveDataClass._archivementData) => text.Split('|'),
            _ => [text],
        };
        return texts.Take(2).All(text =>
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
        });
    }
}
