using System.Collections;
using System.Diagnostics;

namespace Vellicor.Game;

public sealed partial class PoolingManager
{
    /// <summary>Share of the start's loading bar that the pool fills.</summary>
    const float LoadingProgressRatio = 0.8f;

    float progress;

    /// <summary>Work for one frame while the loading screen moves on. It is real time: with a limit no two starts take the same number of frames.</summary>
    public TimeSpan FrameBudget { get; set; } = TimeSpan.FromMilliseconds(12);

    public bool finishedLoading { get; private set; }

    /// <summary>What is made ahead: kind, name, how many objects. Effects and numbers are drawn from the battle's own state and need none.</summary>
    static IEnumerable<(eGamePrefabType Kind, string Name, int Count)> GetObjectsToPrepare()
    {
        yield return (eGamePrefabType.UI, "AllHeroItem", 20);
        yield return (eGamePrefabType.Effect, "StageTreasureItemEffect", 20);
        yield return (eGamePrefabType.UI, "HeroSkillReadyItem", 10);
        yield return (eGamePrefabType.UI, "HeroSkillItem", 10);
        yield return (eGamePrefabType.UI, "HPBar", 40);
        foreach (string unit in Enum.GetNames<eUnitID>())
            if (!unit.EndsWith("Start", StringComparison.Ordinal) && !unit.EndsWith("End", StringComparison.Ordinal))
                yield return (eGamePrefabType.Unit, unit, 2);
    }

    public void Init()
    {
        finishedLoading = false;
        StartRoutine(coInit());
    }

    public float GetProgress() => progress * LoadingProgressRatio;

    IEnumerator coInit()
    {
        (eGamePrefabType Kind, string Name, int Count)[] ahead = [.. GetObjectsToPrepare()];
        int total = ahead.Sum(row => row.Count), made = 0;
        long frameStart = Stopwatch.GetTimestamp();
        foreach (var (kind, name, count) in ahead)
        {
            string key = Util.GetPrefabPath(kind, name);
            if (!Util.IsExistPrefab(TemplateOf(key)))
                Log.Warning($"not found path:{TemplateOf(key)}");
            for (int i = 0; i < count; i++, made++)
            {
                if (Util.IsExistPrefab(TemplateOf(key)))
                    Prepare(key);
                if (Stopwatch.GetElapsedTime(frameStart) < FrameBudget)
                    continue;
                progress = made / (float)total;
                yield return null;
                frameStart = Stopwatch.GetTimestamp();
            }
        }
        progress = 1f;
        yield return null;
        finishedLoading = true;
    }

    void Prepare(string key)
    {
        SceneObject made = Util.CreateGameObject(TemplateOf(key));
        made.SetParent(poolingContainer, keepPosition: false);
        made.SetActive(false);
        Store(new PoolingObjectInfo(key, made));
    }
}
