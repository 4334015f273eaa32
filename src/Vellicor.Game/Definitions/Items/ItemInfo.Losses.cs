namespace Vellicor.Game;

public sealed partial class ItemInfo
{
    /// <summary>Why the player may want to keep the item: what is gone with it when it is used up, and that it is locked. Empty for no reason.</summary>
    public string GetLossText()
    {
        string[] losses =
        [
            .. HasSocket() ? [Locale.Text("소켓")] : Array.Empty<string>(),
            .. GetSocketItem() is { } jewel ? [jewel.GetItemNameBBCode(needShort: false)] : Array.Empty<string>(),
            .. HasAbilityItem() ? [GetItemAbilityName()] : Array.Empty<string>(),
        ];
        string text = losses.Length == 0 ? "" : Locale.Text("함께 사라집니다: {0}", Phrase.List(losses));
        return itemLock ? $"{text}\r\n{Locale.Text("잠금이 설정된 아이템입니다.")}".TrimStart() : text;
    }
}
