/*
 * Shows the name and remaining time of one booster, and passes the player's choice to its icon.
 * The window keeps no booster state itself: Show stores the icon, and each refresh and click then
 * reads from it, so Show must run before them. A choice that succeeds also closes the window.
 */
namespace Vellicor.Game;

/// <summary>The window in which the player switches a booster off and on.</summary>
public sealed class BuffItemControl : Component, iShow<BoosterIcon>
{
    StatRow nameRow = null!, timeRow = null!;    // assigned by Build
    KitButton disableButton = null!, enableButton = null!;
    BoosterIcon boosterIcon = null!;    // assigned by Show

    [Window(eWindowType.BuffItemControl)]
    public static SceneObject Build() => Kit.Window<BuffItemControl>("버프 아이템 설정", (window, body) =>
    {
        window.nameRow = body.Stat("종류");
        window.timeRow = body.Stat("남은 시간");
        window.disableButton = body.Button("비활성화", window.OnClick_Disable);
        // Both buttons also react while disabled, so choosing the state that is already set
        // repeats its message and closes the window.
        window.disableButton.IsClickableWhenDisabled = true;
        window.enableButton = body.MainButton("활성화", window.OnClick_Enable);
        window.enableButton.IsClickableWhenDisabled = true;
    });

    public void Show(BoosterIcon item)
    {
        boosterIcon = item;
        Toast.Instance.Hide(hideAll: true);
        UpdateTimeAndButtons();
    }

    /// <summary>Updates the remaining time, which goes on while the window is open.</summary>
    protected override void OnFrame()
    {
        const int framesBetweenUpdates = 30;
        if (World.EveryFrames(framesBetweenUpdates))
            UpdateTimeAndButtons();
    }

    void UpdateTimeAndButtons()
    {
        nameRow.Value.Text = boosterIcon.GetBuffName();
        timeRow.Value.Text = boosterIcon.GetRemainTime();
        bool isRunning = boosterIcon.HasTimeLeft();
        disableButton.IsEnabled = isRunning && boosterIcon.IsEnabled();
        enableButton.IsEnabled = isRunning && !boosterIcon.IsEnabled();
    }

    public void OnClick_Disable() => SwitchBooster(enable: false);
    public void OnClick_Enable() => SwitchBooster(enable: true);

    void SwitchBooster(bool enable)
    {
        SoundManager.PlayButtonClick();
        // Must come before the check below, because it can end triple speed and change to double
        // speed, whose remaining time then counts.
        boosterIcon.UpdateRemainingTime();
        // The update above has already switched the expired booster off, so the window just stays
        // open.
        if (!boosterIcon.HasTimeLeft())
            return;
        boosterIcon.SetEnabled(isOn: enable, byPlayer: true);
        this.CloseContainingWindow(eWindowResult.Close);
    }
}
