namespace Vellicor.Game;

/// <summary>Switches a booster off and on again.</summary>
public sealed class BuffItemControl : Component, iShow<BuffItem>
{
    StatRow type = null!, time = null!;    // bound by Build
    BuffItem buffItem = null!;    // bound by Show

    [Window(eMessageBoxType.BuffItemControl)]
    public static SceneObject Build() => Kit.Window<BuffItemControl>("버프 아이템 설정", (window, body) =>
    {
        window.type = body.Stat("종류");
        window.time = body.Stat("남은 시간");
        body.Button("비활성화", window.OnClick_Disable);
        body.MainButton("활성화", window.OnClick_Enable);
    });

    public void Show(BuffItem item)
    {
        buffItem = item;
        Toast.Instance.Hide(hideAll: true);
        type.Value.Text = item.GetBuffName();
        time.Value.Text = item.GetRemainTime();
    }

    public void OnClick_Disable() => Set(enable: false);
    public void OnClick_Enable() => Set(enable: true);

    void Set(bool enable)
    {
        SoundManager.PlayButtonClick();
        buffItem.SetEnable(enable, showMessage: true);
        buffItem.UpdateTimeInfo();
        this.CloseWindow(eMessageBoxResult.Close);
    }
}
