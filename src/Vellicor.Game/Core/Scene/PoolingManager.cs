using System.Diagnostics;

namespace Vellicor.Game;

/// <summary>Keeps scene objects that come and go all the time, so that no battle waits for one to be built.</summary>
public sealed partial class PoolingManager : SingletonMono<PoolingManager>
{
    readonly Dictionary<string, Stack<PoolingObjectInfo>> poolingDict = new(StringComparer.Ordinal);
    SceneObject poolingContainer = null!, uiPoolingContainer = null!;    // bound by OnCreate

    protected override void OnCreate()
    {
        poolingContainer = new SceneObject("Pool", Object);
        uiPoolingContainer = new SceneObject("UI pool", Object);
    }

    public PoolingObjectInfo GetPoolingObject(eGamePrefabType kind, string name) => GetPoolingObject(Util.GetPrefabPath(kind, name));

    public PoolingObjectInfo GetPoolingObject(string key)
    {
        PoolingObjectInfo? taken = TakeWaiting(key);
        taken ??= new PoolingObjectInfo(key, Util.CreateGameObject(TemplateOf(key)));
        if (taken.go.GetComponent<PoolingObject>() is { } pooled)
            pooled.poi = taken;
        taken.go.SetActive(false);
        taken.DoReset();
        return taken;
    }

    public void ReturnInPooling(PoolingObjectInfo? poi)
    {
        if (poi is null)
        {
            Log.Warning("poi is null");
            return;
        }
        if (poi.IsWaiting)
        {
            Log.Error($"{poi.path} was handed back twice; the second time is ignored.");
            return;
        }
        if (!poi.go.Exists())
        {
            Log.Warning($"{poi.path} game object is deleted");
            return;
        }
        poi.go.SetActive(false);
        poi.go.SetParent(IsUi(poi.path) ? uiPoolingContainer : poolingContainer, keepPosition: false);
        Store(poi);
    }

    /// <summary>Destroys all that waits.</summary>
    public void ClearAll()
    {
        poolingDict.Clear();
        Util.DestroyChild(poolingContainer);
        Util.DestroyChild(uiPoolingContainer);
    }

    PoolingObjectInfo? TakeWaiting(string key)
    {
        Stack<PoolingObjectInfo> waiting = GetPoolingStack(key);
        while (waiting.TryPop(out PoolingObjectInfo? poi))
        {
            poi.IsWaiting = false;
            if (poi.go.Exists())
                return poi;
            Log.Warning($"go null: {key} was destroyed while it waited.");
        }
        return null;
    }

    Stack<PoolingObjectInfo> GetPoolingStack(string key)
    {
        if (!poolingDict.TryGetValue(key, out Stack<PoolingObjectInfo>? stack))
            poolingDict[key] = stack = new Stack<PoolingObjectInfo>();
        return stack;
    }

    void Store(PoolingObjectInfo poi)
    {
        poi.IsWaiting = true;
        GetPoolingStack(poi.path).Push(poi);
    }

    static bool IsUi(string key) => key.Contains("/UI", StringComparison.Ordinal);
    static bool IsUnit(string key) => key.Contains("/Unit", StringComparison.Ordinal);

    /// <summary>All units are built from one template; the key only tells them apart.</summary>
    static string TemplateOf(string key) => IsUnit(key) ? "Prefabs/Unit/Unit" : key;
}
