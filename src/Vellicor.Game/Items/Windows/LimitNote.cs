namespace Vellicor.Game;

/// <summary>
/// Takes the place of the controls for reinforcing when an item has its highest level. Says whether the item's grade or the player's own limit is the reason.
/// The player can open the window that raises his limit from here.
/// </summary>
public sealed class LimitNote : Component
{
    Label text = null!;    // assigned by Build
    KitButton raiseButton = null!;

    /// <param name="item">The item that can't be reinforced. Null hides the note.</param>
    public void Show(ItemInfo? item)
    {
        Object.SetActive(item is not null);
        if (item is null)
            return;

        bool hasHighestLevelOfGrade = item.reinforceLevel >= Reinforcing.GetMaxLevelOfGrade(item);
        raiseButton.Object.SetActive(!hasHighestLevelOfGrade);
        if (hasHighestLevelOfGrade)
        {
            text.Text = Locale.Text(Reinforcing.GetLimitReason(item));
            return;
        }

        int limit = DataManager.Instance.userData.GetReinforceLimitLevel();
        string reason = Locale.Text("최대 아이템 강화 한계 레벨({0} 레벨)에 도달했습니다.", limit);
        text.Text = $"{reason}\r\n\r\n{GetTotalsText()}";
    }

    /// <summary>Two lines: the sum of the reinforce levels that the party wears, green when it suffices to raise the limit, and the sum that is needed.</summary>
    public static string GetTotalsText()
    {
        const string grey = "[A9A9A9]", green = "[00FF00]";
        UserData player = DataManager.Instance.userData;
        int currentTotal = player.GetTotalReinforceLevel();
        int neededTotal = player.GetReinforceLevelForUpgradeLimitLevel();
        string color = currentTotal >= neededTotal ? green : grey;
        string currentLine = Phrase.NameAndValue(Locale.Text("현재 아이템 강화 레벨 합계"), $"{color}{currentTotal.ToNumberFormat()}[-]");
        string neededLine = Phrase.NameAndValue(Locale.Text("필요한 아이템 강화 레벨 합계"), neededTotal.ToNumberFormat());
        return $"- {currentLine}\r\n- {neededLine}";
    }

    /// <param name="caller">Told when the player has closed the window that raises the limit.</param>
    public static LimitNote Build(SceneObject parent, Rect box, iWindowListener caller)
    {
        SceneObject container = Kit.Container(parent, "limit", box);
        LimitNote note = container.AddComponent<LimitNote>();
        note.text = Kit.Label(container, new Rect(0f, 0f, box.Width, box.Height - 92f), "", Theme.Body, TextAlign.Centre, TextFit.Wrap);
        var buttonBox = new Rect(0f, box.Height - 80f, box.Width, 72f);
        note.raiseButton = Kit.Button(container, buttonBox, "최대 아이템 강화 한계 레벨 업그레이드", () => OnClick_Raise(caller));
        note.raiseButton.MarkWhile(() => DataManager.Instance.userData.IsReinforceLimitDue);
        return note;
    }

    static void OnClick_Raise(iWindowListener caller)
    {
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(caller, eWindowType.UpgradeLimitReinforceLevel);
    }
}
