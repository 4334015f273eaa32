using System.Collections;
using System.Diagnostics;

namespace Vellicor.Game;

/// <summary>Fills the pool during the loading screen.</summary>
public sealed partial class PoolingManager
{
    /// <summary>The part of the loading screen's progress bar that filling the pool takes, from 0 to 1.</summary>
    const float LoadingProgressRatio = 0.8f;

    /// <summary>The part of the objects that are prepared, from 0 to 1.</summary>
    float progress;

    /// <summary>The time for which objects are built in one frame. It is measured in real time, so the number of frames is different at each start.</summary>
    public TimeSpan FrameBudget { get; set; } = TimeSpan.FromMilliseconds(12);

    public bool finishedLoading { get; private set; }

    /// <summary>The objects that are built in advance: kind, name and how many. Effects and damage numbers are drawn without scene objects.</summary>
    static IEnumerable<(eGamePrefabType Kind, string Name, int Count)> GetObjectsToPrepare()
    {
        yield return (eGamePrefabType.UI, "AllHeroItem", 20);
        yield return (eGamePrefabType.Effect, "StageTreasureItemEffect", 20);
        yield return (eGamePrefabType.UI, "HeroSkillReadyItem", 10);
        yield return (eGamePrefabType.UI, "HeroSkillItem", 10);
        yield return (eGamePrefabType.UI, "HPBar", 40);
        foreach (eUnitID unit in Util.GetAllUnits())
            yield return (eGamePrefabType.Unit, unit.ToString(), 2);
    }

    public void Init()
    {
        finishedLoading = false;
        StartRoutine(coInit());
    }

    public float GetProgress() => progress * LoadingProgressRatio;

    IEnumerator coInit()
    {
        (eGamePrefabType Kind, string Name, int Count)[] objects = [.. GetObjectsToPrepare()];
        int totalCount = objects.Sum(row => row.Count);
        int preparedCount = 0;
        long frameStart = Stopwatch.GetTimestamp();
        foreach (var (kind, name, count) in objects)
        {
            string key = Util.GetPrefabPath(kind, name);
            string templatePath = GetTemplatePath(key);
            bool hasTemplate = Util.IsExistPrefab(templatePath);
            if (!hasTemplate)
                Log.Warning($"not found path:{templatePath}");

            for (int i = 0; i < count; i++)
            {
                if (hasTemplate)
                    Prepare(key);
                bool isFrameFull = Stopwatch.GetElapsedTime(frameStart) >= FrameBudget;
                if (isFrameFull)
                {
                    progress = preparedCount / (float)totalCount;
                    yield return null;
                    frameStart = Stopwatch.GetTimestamp();
                }
                preparedCount++;
            }
        }
        progress = 1f;
        yield return null;
        finishedLoading = true;
    }

    void Prepare(string key)
    {
        SceneObject prepared = Util.CreateGameObject(GetTemplatePath(key));
        prepared.SetParent(poolingContainer, keepPosition: false);
        prepared.SetActive(false);
        AddToPool(new PoolingObjectInfo(key, prepared));
    }
}
