namespace Vellicor.Game;

public sealed partial class ItemInfo
{
    /// <summary>Why the player may want to keep the item: what is gone with it when it is used up, and that it is locked. Empty for no reason.</summary>
    /// <param name="losesLevel">Nothing is given back for its reinforce level.</param>
    public string GetLossText(bool losesLevel = false)
    {
        string[] losses =
        [
            .. losesLevel && reinforceLevel > 0 ? [Locale.Text("{0} {1}", Locale.Text("강화 레벨"), $"+{reinforceLevel}")] : Array.Empty<string>(),
            .. HasSocket() ? [Locale.Text("소켓")] : Array.Empty<string>(),
            .. GetSocketItem() is { } jewel ? [jewel.GetItemNameBBCode(needShort: false)] : Array.Empty<string>(),
            .. HasAbilityItem() ? [GetItemAbilityName()] : Array.Empty<string>(),
        ];
        string text = losses.Length == 0 ? "" : Locale.Text("함께 사라집니다: {0}", Phrase.List(losses));
        return itemLock ? $"{text}\r\n{Locale.Text("잠금이 설정된 아이템입니다.")}".TrimStart() : text;
    }

    /// <summary>The same for an item that is used up without giving back anything for its reinforce level, after its name.</summary>
    public string GetUsedUpText() => GetLossText(losesLevel: true) is { Length: > 0 } loss
        ? $"{Locale.Text("{0} 아이템이 사라집니다.", GetItemNameBBCode(needShort: false))}\r\n{loss}" : "";
}
