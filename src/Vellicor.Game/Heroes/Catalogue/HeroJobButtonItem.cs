/*
 * Builds a button that plays the click sound and then passes its job to the callback. The button
 * doesn't mark itself as chosen; its owner has to call SetSelect.
 */
using System.Numerics;

namespace Vellicor.Game;

/// <summary>Shows only the heroes of one job.</summary>
public sealed class HeroJobButtonItem : Component
{
    public const float Size = 56f;

    KitButton button = null!;    // bound by Build

    /// <summary>Max for all.</summary>
    public eUnitJob UnitJob { get; private set; }

    public void SetSelect(bool selected) => button.IsChosen = selected;

    internal static HeroJobButtonItem Build(SceneObject parent, Vector2 place, eUnitJob job, Action<eUnitJob> chosen)
    {
        var box = new Rect(place.X, place.Y, Size, Size);
        void OnClick()
        {
            SoundManager.PlayButtonClick();
            chosen(job);
        }
        // Max gets a button with a caption, since it stands for no single job. Other jobs get a
        // square button without text, told apart by the job icon set below.
        KitButton button = job == eUnitJob.Max ? Kit.Button(parent, box, "전체", OnClick) : Kit.SquareButton(parent, box, "", OnClick, "button secondary");
        button.Icon?.SetPicture(Util.GetAtlas(eAtlasType.UIIcon), Util.GetJobIcon(job));
        HeroJobButtonItem item = button.Object.AddComponent<HeroJobButtonItem>();
        (item.button, item.UnitJob) = (button, job);
        return item;
    }
}
