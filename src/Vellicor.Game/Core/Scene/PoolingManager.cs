namespace Vellicor.Game;

/// <summary>The object pool. It keeps units, health bars and list rows that aren't needed, so that they needn't be built again.</summary>
public sealed partial class PoolingManager : SingletonComponent<PoolingManager>
{
    /// <summary>The unused objects by their keys, see <see cref="PoolingObjectInfo.Key"/>.</summary>
    readonly Dictionary<string, Stack<PoolingObjectInfo>> unusedObjects = new(StringComparer.Ordinal);

    /// <summary>The parents of all unused objects: one for units and effects, and one for widgets.</summary>
    SceneObject pool = null!, uiPool = null!;    // assigned by OnCreate

    protected override void OnCreate()
    {
        pool = new SceneObject("Pool", Object);
        uiPool = new SceneObject("UI pool", Object);
    }

    public PoolingObjectInfo TakeFromPool(eGamePrefabType kind, string name) => TakeFromPool(TemplateAttribute.GetPath(kind, name));

    /// <summary>Returns an unused object of the pool, or a new one if there is none.</summary>
    public PoolingObjectInfo TakeFromPool(string key)
    {
        PoolingObjectInfo pooledObject = PopUnused(key) ?? new PoolingObjectInfo(key, Util.CreateGameObject(GetTemplatePath(key)));
        PoolingObject? selfReturner = pooledObject.Object.GetComponent<PoolingObject>();
        if (selfReturner is not null)
            selfReturner.PooledObject = pooledObject;
        pooledObject.ResetAndActivate();
        return pooledObject;
    }

    /// <summary>Deactivates an object that isn't needed any more, and keeps it in the pool until it is taken again.</summary>
    public void ReturnToPool(PoolingObjectInfo? pooledObject)
    {
        if (pooledObject is null)
        {
            Log.Warning("poi is null");
            return;
        }
        if (pooledObject.IsInPool)
        {
            Log.Error($"{pooledObject.Key} was handed back twice; the second time is ignored.");
            return;
        }
        SceneObject sceneObject = pooledObject.Object;
        if (!sceneObject.Exists())
        {
            Log.Warning($"{pooledObject.Key} game object is deleted");
            return;
        }
        sceneObject.SetActive(false);
        sceneObject.SetParent(IsUi(pooledObject.Key) ? uiPool : pool, keepPosition: false);
        AddToPool(pooledObject);
    }

    /// <summary>Destroys all unused objects.</summary>
    public void ClearAll()
    {
        unusedObjects.Clear();
        Util.DestroyChildren(pool);
        Util.DestroyChildren(uiPool);
    }

    PoolingObjectInfo? PopUnused(string key)
    {
        Stack<PoolingObjectInfo> objectsWithKey = GetOrCreateStack(key);
        while (objectsWithKey.TryPop(out PoolingObjectInfo? pooledObject))
        {
            pooledObject.IsInPool = false;
            if (pooledObject.Object.Exists())
                return pooledObject;
            Log.Warning($"go null: {key} was destroyed while it waited.");
        }
        return null;
    }

    Stack<PoolingObjectInfo> GetOrCreateStack(string key)
    {
        if (!unusedObjects.TryGetValue(key, out Stack<PoolingObjectInfo>? stack))
            unusedObjects[key] = stack = new Stack<PoolingObjectInfo>();
        return stack;
    }

    void AddToPool(PoolingObjectInfo pooledObject)
    {
        pooledObject.IsInPool = true;
        GetOrCreateStack(pooledObject.Key).Push(pooledObject);
    }

    static bool IsUi(string key) => key.Contains("/UI", StringComparison.Ordinal);
    static bool IsUnit(string key) => key.Contains("/Unit", StringComparison.Ordinal);

    /// <summary>
    /// The path of the template from which a pooled object is built. All units are built from one template, but each kind of unit has its own key.
    /// </summary>
    static string GetTemplatePath(string key) => IsUnit(key) ? "Prefabs/Unit/Unit" : key;
}
