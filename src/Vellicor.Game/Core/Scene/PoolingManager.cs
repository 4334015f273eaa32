namespace Vellicor.Game;

/// <summary>The object pool. It keeps units, health bars and list rows that aren't needed, so that they needn't be built again.</summary>
public sealed partial class PoolingManager : SingletonComponent<PoolingManager>
{
    /// <summary>The unused objects by the path of their template.</summary>
    readonly Dictionary<string, Stack<PoolingObjectInfo>> poolingDict = new(StringComparer.Ordinal);
    SceneObject poolingContainer = null!, uiPoolingContainer = null!;    // assigned by OnCreate

    protected override void OnCreate()
    {
        poolingContainer = new SceneObject("Pool", Object);
        uiPoolingContainer = new SceneObject("UI pool", Object);
    }

    public PoolingObjectInfo GetPoolingObject(eGamePrefabType kind, string name) => GetPoolingObject(Util.GetPrefabPath(kind, name));

    /// <summary>Returns an unused object of the pool, or a new one if there is none.</summary>
    public PoolingObjectInfo GetPoolingObject(string key)
    {
        PoolingObjectInfo pooledObject = PopUnused(key) ?? new PoolingObjectInfo(key, Util.CreateGameObject(GetTemplatePath(key)));
        SceneObject sceneObject = pooledObject.go;
        PoolingObject? component = sceneObject.GetComponent<PoolingObject>();
        if (component is not null)
            component.poi = pooledObject;
        sceneObject.SetActive(false);
        pooledObject.DoReset();
        return pooledObject;
    }

    /// <summary>Gives an object back to the pool.</summary>
    public void ReturnInPooling(PoolingObjectInfo? pooledObject)
    {
        if (pooledObject is null)
        {
            Log.Warning("poi is null");
            return;
        }
        if (pooledObject.IsInPool)
        {
            Log.Error($"{pooledObject.path} was handed back twice; the second time is ignored.");
            return;
        }
        SceneObject sceneObject = pooledObject.go;
        if (!sceneObject.Exists())
        {
            Log.Warning($"{pooledObject.path} game object is deleted");
            return;
        }
        sceneObject.SetActive(false);
        sceneObject.SetParent(IsUi(pooledObject.path) ? uiPoolingContainer : poolingContainer, keepPosition: false);
        AddToPool(pooledObject);
    }

    /// <summary>Destroys all unused objects.</summary>
    public void ClearAll()
    {
        poolingDict.Clear();
        Util.DestroyChild(poolingContainer);
        Util.DestroyChild(uiPoolingContainer);
    }

    /// <summary>Removes an unused object from the pool and returns it, or returns null when there is none.</summary>
    PoolingObjectInfo? PopUnused(string key)
    {
        Stack<PoolingObjectInfo> unusedObjects = GetPoolingStack(key);
        while (unusedObjects.TryPop(out PoolingObjectInfo? pooledObject))
        {
            pooledObject.IsInPool = false;
            if (pooledObject.go.Exists())
                return pooledObject;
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

    void AddToPool(PoolingObjectInfo pooledObject)
    {
        pooledObject.IsInPool = true;
        GetPoolingStack(pooledObject.path).Push(pooledObject);
    }

    static bool IsUi(string key) => key.Contains("/UI", StringComparison.Ordinal);
    static bool IsUnit(string key) => key.Contains("/Unit", StringComparison.Ordinal);

    /// <summary>
    /// The path of the template from which a pooled object is built. All units are built from one template, but each kind of unit has its own key.
    /// </summary>
    static string GetTemplatePath(string key) => IsUnit(key) ? "Prefabs/Unit/Unit" : key;
}
