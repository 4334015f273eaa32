namespace Vellicor.Game;

/// <summary>
/// Shown instead of the controls for reinforcing when an item can't get a higher level. Says whether the item's quality or the player's own limit is the
/// reason. In the second case, a button opens the window that raises this limit.
/// </summary>
public sealed class LimitNote : Component
{
    Label label = null!;    // assigned by Build
    KitButton raiseLimitButton = null!;

    /// <param name="item">The item that can't be reinforced. Null hides the note.</param>
    public void Show(ItemInfo? item)
    {
        Object.SetActive(item is not null);
        if (item is null)
            return;

        bool hasHighestLevelOfQuality = item.reinforceLevel >= Reinforcing.GetMaxLevelOfQuality(item);
        raiseLimitButton.Object.SetActive(!hasHighestLevelOfQuality);
        if (hasHighestLevelOfQuality)
        {
            label.Text = Locale.Text(Reinforcing.GetLimitReason(item));
            return;
        }

        int limit = DataManager.Instance.userData.GetReinforceLimitLevel();
        string reason = Locale.Text("최대 아이템 강화 한계 레벨({0} 레벨)에 도달했습니다.", limit);
        label.Text = $"{reason}\r\n\r\n{GetTotalsText()}";
    }

    /// <summary>
    /// Two lines about raising the player's limit: the sum of the reinforce levels of all items of quality S that his party wears, and the sum that he needs.
    /// The first is green once it suffices.
    /// </summary>
    public static string GetTotalsText()
    {
        const string grey = "[A9A9A9]", green = "[00FF00]";
        UserData player = DataManager.Instance.userData;
        int currentTotal = player.GetTotalReinforceLevel();
        int totalNeededToRaiseLimit = player.GetReinforceLevelForUpgradeLimitLevel();
        string color = currentTotal >= totalNeededToRaiseLimit ? green : grey;
        string currentLine = Phrase.NameAndValue(Locale.Text("현재 아이템 강화 레벨 합계"), $"{color}{currentTotal.ToNumberFormat()}[-]");
        string neededLine = Phrase.NameAndValue(Locale.Text("필요한 아이템 강화 레벨 합계"), totalNeededToRaiseLimit.ToNumberFormat());
        return $"- {currentLine}\r\n- {neededLine}";
    }

    /// <param name="caller">Told when the player has closed the window that raises the limit.</param>
    public static LimitNote Build(SceneObject parent, Rect box, iWindowListener caller)
    {
        const float buttonHeight = 72f, marginBelowButton = 8f, gap = 12f;
        float buttonY = box.Height - marginBelowButton - buttonHeight;
        var labelBox = new Rect(0f, 0f, box.Width, buttonY - gap);
        var buttonBox = new Rect(0f, buttonY, box.Width, buttonHeight);

        SceneObject container = Kit.Container(parent, "limit", box);
        LimitNote note = container.AddComponent<LimitNote>();
        note.label = Kit.Label(container, labelBox, "", Theme.Body, TextAlign.Centre, TextFit.Wrap);
        note.raiseLimitButton = Kit.Button(container, buttonBox, "최대 아이템 강화 한계 레벨 업그레이드", () => OnClick_RaiseLimit(caller));
        note.raiseLimitButton.MarkWhile(() => DataManager.Instance.userData.IsReinforceLimitDue);
        return note;
    }

    static void OnClick_RaiseLimit(iWindowListener caller)
    {
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(caller, eWindowType.ReinforceLimit);
    }
}
