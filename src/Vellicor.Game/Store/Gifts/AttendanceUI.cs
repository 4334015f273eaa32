namespace Vellicor.Game;

/// <summary>The card that says that a new day's attendance reward waits.</summary>
public sealed class AttendanceUI : SingletonMono_Destroyable<AttendanceUI>
{
    NoticeCard main = null!;    // bound by Build

    [Hud(eHudPlace.Notices)]
    static SceneObject Build()
    {
        var root = new SceneObject(nameof(AttendanceUI), World.Current.Root);
        AttendanceUI card = root.Add<AttendanceUI>();
        card.main = NoticeCard.Build(root, card.OnClick_Item);
        card.main.HasReward = true;
        card.Hide();
        return root;
    }

    /// <summary>Beginners have enough to read.</summary>
    public void Show()
    {
        main.Title = Locale.Text("출석 보상을 받으세요.");
        if (MissionManager.Instance.CompletedAllMission())
            NoticeTurns.Instance.Show(main.Object);
    }

    public void Hide() => NoticeTurns.Instance.Hide(main.Object);

    public bool IsShow() => NoticeTurns.Instance.IsShow(main.Object);

    void OnClick_Item()
    {
        SoundManager.PlayButtonClick();
        Hide();
        AttendanceReward.Instance.Open();
    }
}
