namespace Vellicor.Game;

public sealed partial class ItemInfo
{
    /// <summary>What is gone with the item when it is used up; empty when nothing is.</summary>
    public string GetLossText()
    {
        string[] losses =
        [
            .. HasSocket() ? [Locale.Text("소켓")] : Array.Empty<string>(),
            .. GetSocketItem() is { } jewel ? [jewel.GetItemNameBBCode(needShort: false)] : Array.Empty<string>(),
            .. HasAbilityItem() ? [GetItemAbilityName()] : Array.Empty<string>(),
        ];
        return losses.Length == 0 ? "" : Locale.Text("함께 사라집니다: {0}", Phrase.List(losses));
    }
}
