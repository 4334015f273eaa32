namespace Vellicor.Game;

/// <summary>A question with yes and no. The game waits for the answer.</summary>
public sealed class SimpleConfirm : SimpleMessage
{
    [Window(eMessageBoxType.SimpleConfirm, Pauses = true)]
    public static SceneObject Build() => Build<SimpleConfirm>(body => body.Button("취소", MessageBoxManager.Instance.OnClick_Cancel));
}
