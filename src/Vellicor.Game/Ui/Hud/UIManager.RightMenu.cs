using System.Collections;
using System.Numerics;
using Kind = Vellicor.Game.eWindowType;

namespace Vellicor.Game;

/// <summary>The menu: a row of buttons that moves down from behind the asset bar.</summary>
public sealed partial class UIManager
{
    /// <summary>Seconds in which the menu opens or closes.</summary>
    const float SlideTime = 0.5f;

    /// <summary>The position of the closed menu, behind the asset bar.</summary>
    const float ClosedMenuY = 4f;

    const float MenuX = 84f;
    const float MenuPitch = 62f;

    /// <summary>Whether the menu is open or opening.</summary>
    bool isMenuOpen;

    Routine? menuAnimation;

    // BuildRightMenu and BuildRightColumn set these fields.
    SceneObject menuButtons = null!;

    /// <summary>The arrow on the button that opens the menu.</summary>
    Sprite menuArrow = null!;

    /// <summary>The bar on the button of the power saving mode. It fills while the player does nothing. When it is full, the mode starts by itself.</summary>
    ProgressBar powerSavingProgressBar = null!;

    /// <summary>The button with which players of some main servers can move to another one. All others don't see it.</summary>
    KitButton transferButton = null!;

    /// <summary>Whether the menu can be seen: it is open, opening or closing, and the party fights on the stage ladder.</summary>
    internal bool IsMenuShown => menuButtons.IsActive;

    public void OnClick_Menu() => HandleClick(() =>
    {
        isMenuOpen = !isMenuOpen;
        menuAnimation?.Stop();
        menuAnimation = StartRoutine(coSlideMenu(isOpening: isMenuOpen));
    });

    protected override void OnFixedStep()
    {
        const int framesBetweenUpdates = 10;
        if (menuButtons.IsActive && World.EveryFrames(framesBetweenUpdates))
            UpdatePowerSavingProgress();
    }

    /// <summary>Shows how soon the power saving mode starts by itself. If an option prevents the automatic start, the bar is hidden.</summary>
    void UpdatePowerSavingProgress()
    {
        bool startsAutomatically = GameOption.GetOptionValue(eOptionType.HibernationEnable).ToBool();
        powerSavingProgressBar.Object.SetActive(startsAutomatically);
        powerSavingProgressBar.Value = PowerSavingManager.Instance.Progress;
    }

    void BuildRightMenu(SceneObject root)
    {
        var menu = new SceneObject("menu", root);
        ladderControls.Add(menu);
        menuButtons = Kit.Container(menu, "buttons", new Rect(MenuX, ClosedMenuY, 0f, 0f));
        (string Icon, Action Clicked, eWindowType Window)[] buttons =
        [
            ("castle",         OnClick_ServerTransfer,   Kind.ServerTransfer),
            ("settings",       OnClick_Setting,          Kind.Setting),
            ("trophy",         OnClick_Achievement,      Kind.Achievement),
            ("ranking",        OnClick_ShowRanking,      Kind.Ranking),
            ("guild",          OnClick_GuildRanking,     Kind.GuildRanking),
            ("book of heroes", OnClick_ShowAllHero,      Kind.HeroCatalogue),
            ("book of gear",   OnClick_ShowAllEquipment, Kind.AllEquipment),
            ("book",           OnClick_Guide,            Kind.TipDetailInfo),
        ];
        for (int i = 0; i < buttons.Length; i++)
        {
            eWindowType window = buttons[i].Window;
            KitButton button = Kit.SquareButton(menuButtons, GetBox(i), buttons[i].Icon, buttons[i].Clicked);
            if (window == Kind.ServerTransfer)
                transferButton = button;
            if (window == Kind.Achievement)
            {
                MarkedButtons[eMarkedButton.Achievement] = button;
                MarkWhile(button, () => HasAchievementReward);
            }
        }
        KitButton powerSavingButton = Kit.SquareButton(menuButtons, GetBox(buttons.Length), "sleep", OnClick_PowerSaving);
        powerSavingProgressBar = AddProgressBar(powerSavingButton);
        menuButtons.SetActive(false);

        static Rect GetBox(int column) => new(column * MenuPitch, 0f, ButtonSize, ButtonSize);
    }

    /// <summary>Opens or closes the menu. It starts from the menu's current position, because it may still be moving.</summary>
    IEnumerator coSlideMenu(bool isOpening)
    {
        float startY = menuButtons.Y;
        float targetY = isOpening ? Top : ClosedMenuY;
        float distance = targetY - startY;
        menuButtons.SetActive(true);
        for (float time = FrameTime; time < SlideTime; time += FrameTime)
        {
            MoveMenu(Easings.InOut(time / SlideTime));
            yield return null;
        }
        MoveMenu(progress: 1f);
        menuButtons.SetActive(isOpening);

        void MoveMenu(float progress)
        {
            menuButtons.Y = startY + distance * progress;
            float openRatio = isOpening ? progress : 1f - progress;
            float arrowAngle = 180f * openRatio;
            menuArrow.Object.LocalRotation = new Vector3(0f, 0f, arrowAngle);
            stagePanel.Alpha = 1f - openRatio;    // The open menu covers the label with the stage.
        }
    }
}
