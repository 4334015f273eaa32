namespace Vellicor.Game;

/// <summary>A window with a question that the player confirms or cancels. The battle is paused until then.</summary>
public sealed class SimpleConfirm : SimpleMessage
{
    [Window(eWindowType.SimpleConfirm, PausesBattle = true)]
    public static SceneObject Build() => Build<SimpleConfirm>(body => body.Button("취소", WindowManager.Instance.OnClick_Cancel));
}
