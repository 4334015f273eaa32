namespace Vellicor.Game;

public sealed partial class ItemInfo
{
    /// <summary>
    /// The warning before the item is sold or used up. It lists what is lost together with the item, and says whether the item is locked. The text is empty
    /// when there is nothing to warn of.
    /// </summary>
    /// <param name="losesLevel">Whether the list contains the reinforce level, because the player gets nothing back for it.</param>
    public string GetLossText(bool losesLevel = false)
    {
        var losses = new List<string>();
        if (losesLevel && reinforceLevel > 0)
            losses.Add(Locale.Text("{0} {1}", Locale.Text("강화 레벨"), $"+{reinforceLevel}"));
        if (HasSocket())
            losses.Add(Locale.Text("소켓"));
        if (socketItem is { } jewel)
            losses.Add(jewel.GetItemNameBBCode(needShort: false));
        if (HasAbility())
            losses.Add(GetItemAbilityName());

        var warnings = new List<string>();
        if (losses.Count > 0)
            warnings.Add(Locale.Text("함께 사라집니다: {0}", Phrase.List([.. losses])));
        if (itemLock)
            warnings.Add(Locale.Text("잠금이 설정된 아이템입니다."));
        return string.Join("\r\n", warnings);
    }

    /// <summary>
    /// The warning before the item is used up. It names the item, and lists its reinforce level and everything else that is lost together with it. The text is
    /// empty when only the item itself is lost.
    /// </summary>
    public string GetUsedUpText()
    {
        string lossText = GetLossText(losesLevel: true);
        if (lossText.Length == 0)
            return "";
        string itemText = Locale.Text("{0} 아이템이 사라집니다.", GetItemNameBBCode(needShort: false));
        return $"{itemText}\r\n{lossText}";
    }
}
