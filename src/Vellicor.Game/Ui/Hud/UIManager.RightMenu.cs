using System.Collections;
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game;

/// <summary>The row of buttons that comes out from behind the asset bar.</summary>
public sealed partial class UIManager
{
    const float SlideTime = 0.5f, HideY = 4f, MenuX = 84f, MenuPitch = 62f;

    SceneObject rightMenu = null!;    // bound by BuildRightMenu
    Sprite showMoreIcon = null!;
    bool showMore;
    Routine? ieShowMore;
    ProgressBar savingProgress = null!;
    /// <summary>Only for players whose main server moves.</summary>
    KitButton transferButton = null!;

    public void OnClick_MoreInfo() => HandleClick(() =>
    {
        showMore = !showMore;
        ieShowMore?.Stop();
        ieShowMore = StartRoutine(coShowHideMoreInfo());
    });

    protected override void OnFixedStep()
    {
        if (rightMenu.IsActive && World.EveryFrames(10))
            ShowTimeToSleep();
    }

    /// <summary>Shows how much of the time without a touch has passed, if power saving then comes by itself.</summary>
    void ShowTimeToSleep()
    {
        savingProgress.Object.SetActive(GameOption.GetOptionValue(eOptionType.HibernationEnable).ToBool());
        savingProgress.Value = SystemUtil.Instance.Progress;
    }

    void BuildRightMenu(SceneObject root)
    {
        var place = new SceneObject("menu", root);
        hideObjects.Add(place);
        rightMenu = Kit.Container(place, "buttons", new Rect(MenuX, HideY, 0f, 0f));
        (string Icon, Action Clicked, eMessageBoxType Window)[] buttons =
        [
            ("castle",         OnClick_ServerTransfer,   Kind.ServerTransfer),
            ("settings",       OnClick_Setting,          Kind.Setting),
            ("trophy",         OnClick_Archivement,      Kind.Archivement),
            ("ranking",        OnClick_ShowRanking,      Kind.Ranking),
            ("guild",          OnClick_GuildRanking,     Kind.GuildRanking),
            ("book of heroes", OnClick_ShowAllHero,      Kind.AllHeroList),
            ("book of gear",   OnClick_ShowAllEquipment, Kind.AllEquipment),
            ("book",           OnClick_Guide,            Kind.TipDetailInfo),
        ];
        for (int i = 0; i < buttons.Length; i++)
        {
            var (icon, clicked, window) = buttons[i];
            KitButton button = Kit.SquareButton(rightMenu, Box(i), icon, clicked);
            if (window == Kind.ServerTransfer)
                transferButton = button;
            if (window == Kind.Archivement)
                MarkWhile(alramIcons[eAlramType.Archivement] = button, () => HasAchieved);
        }
        savingProgress = AddGauge(Kit.SquareButton(rightMenu, Box(buttons.Length), "sleep", OnClick_PowerSaving));
        rightMenu.SetActive(false);

        static Rect Box(int column) => new(column * MenuPitch, 0f, ButtonSize, ButtonSize);
    }

    /// <summary>From wherever the menu stands.</summary>
    IEnumerator coShowHideMoreInfo()
    {
        bool shows = showMore;
        float start = rightMenu.Y, way = (shows ? Top : HideY) - start;
        rightMenu.SetActive(true);
        for (float time = FrameTime; time < SlideTime; time += FrameTime)
        {
            Place(Easings.InOut(time / SlideTime));
            yield return null;
        }
        Place(1f);
        rightMenu.SetActive(shows);

        void Place(float share)
        {
            rightMenu.Y = start + way * share;
            float shown = shows ? share : 1f - share;
            showMoreIcon.Object.LocalRotation = new(0f, 0f, 180f * shown);
            stagePanel.Alpha = 1f - shown;    // it stands where the buttons go
        }
    }
}
