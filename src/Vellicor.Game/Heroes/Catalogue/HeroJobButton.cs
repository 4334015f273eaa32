using System.Numerics;

namespace Vellicor.Game;

/// <summary>A button of the hero catalogue that lists only the heroes of one job, or all heroes.</summary>
public sealed class HeroJobButton : Component
{
    public const float Size = 56f;

    /// <summary>Stands for the heroes of all jobs, where a single job is expected.</summary>
    public const eUnitJob AllJobs = eUnitJob.Max;

    KitButton button = null!;    // assigned by Build

    /// <summary>The job whose heroes are listed. <see cref="AllJobs"/> stands for all heroes.</summary>
    public eUnitJob Job { get; private set; }

    public void SetSelected(bool isSelected) => button.IsChosen = isSelected;

    internal static HeroJobButton Build(SceneObject parent, Vector2 position, eUnitJob job, Action<eUnitJob> onJobChosen)
    {
        Action playClickAndChooseJob = () =>
        {
            SoundManager.PlayButtonClick();
            onJobChosen(job);
        };
        var box = new Rect(position.X, position.Y, Size, Size);
        KitButton button = job == AllJobs
            ? Kit.Button(parent, box, "전체", playClickAndChooseJob)
            : Kit.SquareButton(parent, box, "", playClickAndChooseJob, "button secondary");
        button.Icon?.SetPicture(Util.GetAtlas(eAtlasType.UIIcon), Util.GetJobIcon(job));
        if (button.Caption is { } caption)
        {
            const float captionMargin = 3f;    // The button is very narrow for a word.
            caption.Object.X = captionMargin;
            caption.Width = Size - 2f * captionMargin;
        }
        HeroJobButton jobButton = button.Object.AddComponent<HeroJobButton>();
        jobButton.button = button;
        jobButton.Job = job;
        return jobButton;
    }
}
