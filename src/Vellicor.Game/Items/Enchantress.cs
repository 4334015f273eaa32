namespace Vellicor.Game;

[NotYet]
public sealed class Enchantress
{
    /// <summary>"Enchantment · Splash", or with the kind of weapon in front: "Weapon (Sword) Enchantment · Splash".</summary>
    public static string GetTitle(eEnchantID enchantID, bool needShort)
    {
        string weapon = enchantID switch
        {
            eEnchantID.Splash => "검",
            eEnchantID.Frozen => "지팡이",
            eEnchantID.Piercing => "활",
            _ => "",
        };
        if (weapon.Length == 0)
            return "";
        string title = Phrase.Kind(Locale.Text("마법 부여"), ItemInfo.GetEnchantName(enchantID));
        return needShort ? title : $"{Phrase.WithNote(Locale.Text("무기"), Locale.Text(weapon))} {title}";
    }
}
