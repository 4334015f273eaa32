namespace Vellicor.Game;

/// <summary>Says what keeps an item from rising: its grade, or the player's own limit. Then it leads to the window that raises that.</summary>
public sealed class LimitNote : Component
{
    Label text = null!;    // bound by Build
    KitButton raise = null!;

    /// <param name="item">Null when nothing stands in its way.</param>
    public void Show(ItemInfo? item)
    {
        Object.SetActive(item is not null);
        if (item is null)
            return;
        bool isAtEnd = item.reinforceLevel >= item.GetReinforceMaxLevelForUpgrade(applyLimitLevel: false);
        raise.Object.SetActive(!isAtEnd);
        if (isAtEnd)
        {
            text.Text = Locale.Text(Reinforcing.GetLimitReason(item));
            return;
        }
        string reached = Locale.Text("최대 아이템 강화 한계 레벨({0} 레벨)에 도달했습니다.", DataManager.Instance.userData.GetReinforceLimitLevel());
        text.Text = $"{reached}\r\n\r\n{GetTotalsText()}";
    }

    /// <summary>The reinforce levels that the placed heroes wear together, green when they suffice, and how many are needed.</summary>
    public static string GetTotalsText()
    {
        UserData player = DataManager.Instance.userData;
        int total = player.GetTotalReinforceLevel(), need = player.GetReinforceLevelForUpgradeLimitLevel();
        return $"- {Phrase.NameAndValue(Locale.Text("현재 아이템 강화 레벨 합계"), $"{(total < need ? "[A9A9A9]" : "[00FF00]")}{total.ToNumberFormat()}[-]")}\r\n"
            + $"- {Phrase.NameAndValue(Locale.Text("필요한 아이템 강화 레벨 합계"), need.ToNumberFormat())}";
    }

    /// <param name="caller">Hears when the limit's window was closed.</param>
    public static LimitNote Build(SceneObject parent, Rect box, iMessageBox caller)
    {
        SceneObject place = Kit.Container(parent, "limit", box);
        LimitNote note = place.AddComponent<LimitNote>();
        note.text = Kit.Label(place, new Rect(0f, 0f, box.Width, box.Height - 92f), "", Theme.Body, TextAlign.Centre, TextFit.Wrap);
        note.raise = Kit.Button(place, new Rect(0f, box.Height - 80f, box.Width, 72f), "최대 아이템 강화 한계 레벨 업그레이드", () =>
        {
            SoundManager.PlayButtonClick();
            MessageBoxManager.Instance.Show(caller, eMessageBoxType.UpgradeLimitReinforceLevel);
        });
        note.raise.MarkWhile(() => DataManager.Instance.userData.IsReinforceLimitDue);
        return note;
    }
}
