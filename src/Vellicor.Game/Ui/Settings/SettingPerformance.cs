using static Vellicor.Game.eOptionType;

namespace Vellicor.Game;

/// <summary>The window with the options for graphics and speed.</summary>
public sealed class SettingPerformance : OptionWindow, iWindowListener
{
    const string Help = "FPS(frames per second)는 초당 프레임 수를 의미하며, 설정값이 높을수록 게임 화면이 더욱 부드럽게 표현되며, 최대 공격 속도 등의 문제가 개선될 수 있지만 배터리량의 소모 및 기기의 발열도 가장 큽니다. 그리고 기기의 성능이 낮을수록 설정된 FPS를 보장하지 않습니다.";

    /// <summary>The options for graphics and speed. The one called "FPS" sets the number of drawn frames and of battle steps per second.</summary>
    static readonly OptionDefinition[] options =
    [
        new(GameGraphics, "그래픽", ["낮음", "보통", "높음"]),
        new(GameFPS, "FPS", ["낮음", "보통", "높음"]),
        new(ShowFPS, "FPS 표시", ["끄기", "표시"]),
    ];

    [Window(eWindowType.SettingPerformance)]
    public static SceneObject Build() => Build<SettingPerformance>("게임 성능", options,
        (window, body) => body.TitleButton("question", window.OnClick_Help));

    public void OnClick_Help()
    {
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(this, eWindowType.SimpleOK, Locale.Text(Help));
    }

    protected override void OnApplied() => DeviceManager.Instance.ApplyOptions();
}
