namespace Vellicor.Game;

/// <summary>A question with yes and no. The game waits for the answer.</summary>
public sealed class SimpleConfirm : SimpleMessage
{
    /// <summary>The window opens so much higher where its OK would lie below the finger that asked.</summary>
    const float Way = 160f;

    float raised;

    [Window(eMessageBoxType.SimpleConfirm, Pauses = true)]
    public static SceneObject Build() => Build<SimpleConfirm>(body => body.Button("취소", MessageBoxManager.Instance.OnClick_Cancel));

    protected override void OnActivate()
    {
        Object.Y += raised;
        raised = ButtonOK.Object.BoxOnCanvas().Grow(TouchTarget.LeastSize).Contains(World.Pointer.Place) ? Way : 0f;
        Object.Y -= raised;
    }
}
