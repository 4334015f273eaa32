namespace Vellicor.Game;

/// <summary>Chooses the ladder of which the profile tells the highest stage. The choice is kept.</summary>
public sealed class SelectStage : Component
{
    public const float Size = 56f;

    static readonly string[] icons = ["foresticon", "iceicon", "hellicon"];

    KitButton button = null!;    // bound by Build
    eStageMode stageMode;

    public bool IsSelected() => button.IsChosen;

    public static eStageMode Chosen => (eStageMode)Math.Clamp(World.Current.Settings.GetInt(Key), 0, icons.Length - 1);

    static string Key => $"{Util.GetServerKey()}StageMode";

    public void SetSelected(bool selected, bool showToolTip)
    {
        button.IsChosen = selected;
        if (!selected)
            return;
        World.Settings.SetInt(Key, (int)stageMode);
        if (showToolTip)
            ToolTip.Instance.Show(Object, Util.GetStageModeTitle(stageMode));
    }

    public static SelectStage Build(SceneObject parent, float x, float y, eStageMode stageMode, Action<SelectStage> touched)
    {
        KitButton button = Kit.SquareButton(parent, new Rect(x, y, Size, Size), "", clicked: null);
        button.Icon!.SetPicture(Util.GetAtlas(eAtlasType.UIIcon), icons[(int)stageMode]);
        SelectStage made = button.Object.AddComponent<SelectStage>();
        (made.button, made.stageMode) = (button, stageMode);
        button.Clicked = () =>
        {
            SoundManager.PlayButtonClick();
            touched(made);
        };
        return made;
    }
}
