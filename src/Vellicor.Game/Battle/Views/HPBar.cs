namespace Vellicor.Game;

/// <summary>The bar over a unit. It follows the unit and hides by itself; the unit only tells it of changes.</summary>
[NotYet]
public sealed class HPBar : Component
{
    public void Init(PoolingObjectInfo poi, Unit unit) { }

    /// <summary>The unit's health changed.</summary>
    public void UpdateHPBar() { }

    public void ShowHPBar(bool show) { }
    public void SetUserNickName(string nickname) { }
    public void SetScale(float scale) { }

    /// <summary>Gives the bar back to the pool.</summary>
    public void Remove() { }

    [Template(eGamePrefabType.UI, "HPBar")]
    static SceneObject Build()
    {
        var bar = new SceneObject("HPBar");
        bar.Add<HPBar>();
        return bar;
    }
}
