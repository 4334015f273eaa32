namespace Vellicor.Game;

/// <summary>On a desktop nothing is pushed; the menu keeps this entry disabled.</summary>
public sealed class SettingPush : OptionPage
{
    static readonly OptionRow[] rows = [new(eOptionType.PushArlamOnOff, "푸시 알림", ["켜기", "끄기"])];

    [Window(eMessageBoxType.SettingPush)]
    public static SceneObject Build() => Build<SettingPush>("푸시 알림 설정", rows);
}
