namespace Vellicor.Game;

/// <summary>Says that the player's own limit keeps an item from rising, and leads to the window that raises it.</summary>
public sealed class LimitNote : Component
{
    Label text = null!;    // bound by Build

    public void SetShow(bool show)
    {
        Object.SetActive(show);
        if (!show)
            return;
        string reached = string.Format(Locale.Text("최대 아이템 강화 한계 레벨({0} 레벨)에 도달했습니다."), DataManager.Instance.userData.GetReinforceLimitLevel());
        text.Text = $"{reached}\r\n\r\n{Totals()}";
    }

    /// <summary>The reinforce levels that the placed heroes wear together, green when they suffice, and how many are needed.</summary>
    public static string Totals()
    {
        UserData player = DataManager.Instance.userData;
        int total = player.GetTotalReinforceLevel(), need = player.GetReinforceLevelForUpgradeLimitLevel();
        return $"- {Locale.Text("현재 아이템 강화 레벨 합계")}: {(total < need ? "[A9A9A9]" : "[00FF00]")}{total.ToNumberFormat()}[-]\r\n"
            + $"- {Locale.Text("필요한 아이템 강화 레벨 합계")}: {need.ToNumberFormat()}";
    }

    /// <param name="caller">Hears when the limit's window was closed.</param>
    public static LimitNote Build(SceneObject parent, Rect box, iMessageBox caller)
    {
        SceneObject place = Kit.Place(parent, "limit", box);
        LimitNote note = place.Add<LimitNote>();
        note.text = Kit.Raw(place, new Rect(0f, 0f, box.Width, box.Height - 92f), "", Look.Body, TextAlign.Centre, TextFit.Wrap);
        Kit.Button(place, new Rect(0f, box.Height - 80f, box.Width, 72f), "최대 아이템 강화 한계 레벨 업그레이드", () =>
        {
            SoundManager.PlayButtonClick();
            MessageBoxManager.Instance.Show(caller, eMessageBoxType.UpgradeLimitReinforceLevel);
        });
        return note;
    }
}
