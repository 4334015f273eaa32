using System.Collections;
using System.Diagnostics;

namespace Vellicor.Game;

/// <summary>Fills the pool during the loading screen.</summary>
public sealed partial class PoolingManager
{
    /// <summary>
    /// The part of the loading screen's progress bar that is filled while the pool is being filled, from 0 to 1. The rest of the bar is for later steps.
    /// </summary>
    const float LoadingProgressRatio = 0.8f;

    /// <summary>How many of the objects are already built, from 0 for none to 1 for all.</summary>
    float progress;

    /// <summary>
    /// The time that may be spent on building objects in each frame. It is measured in real time, so filling the pool takes a different number of frames at
    /// each start of the game.
    /// </summary>
    public TimeSpan FrameBudget { get; set; } = TimeSpan.FromMilliseconds(12);

    public bool IsFilled { get; private set; }

    /// <summary>The templates of the objects that are built in advance, and how many objects are built from each.</summary>
    static IEnumerable<(eGamePrefabType Kind, string Name, int Count)> GetObjectsToBuild()
    {
        yield return (eGamePrefabType.UI, nameof(CatalogueHeroCard), 20);
        yield return (eGamePrefabType.Effect, nameof(StageTreasureItemEffect), 20);
        yield return (eGamePrefabType.UI, nameof(QueuedSkillIcon), 10);
        yield return (eGamePrefabType.UI, nameof(SkillButton), 10);
        yield return (eGamePrefabType.UI, nameof(HPBar), 40);
        foreach (eUnitID unit in Util.GetAllUnits())
            yield return (eGamePrefabType.Unit, unit.ToString(), 2);
    }

    public void Init()
    {
        IsFilled = false;
        StartRoutine(coFillPool());
    }

    /// <summary>The filled part of the loading screen's progress bar, from 0 to <see cref="LoadingProgressRatio"/>.</summary>
    public float GetProgress() => progress * LoadingProgressRatio;

    IEnumerator coFillPool()
    {
        (eGamePrefabType Kind, string Name, int Count)[] templates = [.. GetObjectsToBuild()];
        int totalCount = templates.Sum(template => template.Count);
        int builtCount = 0;
        long frameStart = Stopwatch.GetTimestamp();
        foreach (var (kind, name, count) in templates)
        {
            string key = TemplateAttribute.GetPath(kind, name);
            string templatePath = GetTemplatePath(key);
            bool hasTemplate = Util.HasTemplate(templatePath);
            if (!hasTemplate)
                Log.Warning($"not found path:{templatePath}");

            for (int i = 0; i < count; i++)
            {
                if (hasTemplate)
                    BuildForPool(key);
                bool isBudgetUsedUp = Stopwatch.GetElapsedTime(frameStart) >= FrameBudget;
                if (isBudgetUsedUp)
                {
                    progress = builtCount / (float)totalCount;
                    yield return null;
                    frameStart = Stopwatch.GetTimestamp();
                }
                builtCount++;
            }
        }
        progress = 1f;
        yield return null;
        IsFilled = true;
    }

    void BuildForPool(string key)
    {
        SceneObject newObject = Util.CreateGameObject(GetTemplatePath(key));
        newObject.SetParent(pool, keepPosition: false);
        newObject.SetActive(false);
        AddToPool(new PoolingObjectInfo(key, newObject));
    }
}
