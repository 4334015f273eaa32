using static Vellicor.Game.eLayerType;

namespace Vellicor.Game.Tests;

public sealed class LayerTests : IDisposable
{
    readonly World world = new();
    readonly SceneObject root = new("root");

    public void Dispose() => world.Dispose();

    [Theory]
    // excluded child         way          root   plain child, its child   excluded child, its child   guild's child, its child
    [InlineData("Exclude",    "Set",       Popup, Popup, Popup,            Popup, Water,               GuildUIUnit, Water)]
    [InlineData("AssetInfo",  "Set",       Popup, Popup, Popup,            Popup, Water,               GuildUIUnit, Water)]
    [InlineData("AssetInfo",  "ForceSet",  Popup, Popup, Popup,            Popup, Popup,               GuildUIUnit, Water)]
    [InlineData("Exclude",    "ForceSet",  Popup, Popup, Popup,            Popup, Water,               GuildUIUnit, Water)]
    [InlineData("Exclude",    "forced",    Popup, Popup, Popup,            Popup, Popup,               Popup, Popup)]
    [InlineData("Exclude",    "current",   UI,    UI, UI,                  UI, UI,                     UI, UI)]
    public void Layers_spread_over_a_tree_but_for_what_keeps_its_own(string excluded, string way, params eLayerType[] layers)
    {
        foreach (var (name, layer) in new[] { ("plain", Water), (excluded, Water), ("guild", GuildUIUnit) })
        {
            var child = new SceneObject(name, root) { Layer = (int)layer };
            _ = new SceneObject("below", child) { Layer = (int)Water };
        }
        switch (way)
        {
            case "ForceSet": Util.SetLayerIncludingAssetInfo(root, Popup); break;
            case "current": Util.SetToCurrentLayer(root); break;
            default: Util.SetLayer(root, Popup, force: way == "forced"); break;
        }
        Assert.Equal(layers,
            [(eLayerType)root.Layer, .. root.Children.SelectMany(child => new[] { (eLayerType)child.Layer, (eLayerType)child.GetChild(0).Layer })]);
    }

    [Fact]
    public void What_rotates_turns_about_its_axes_and_begins_anew()
    {
        AutoRotate turning = root.AddComponent<AutoRotate>();
        turning.SecondsPerRotation = 2f;
        turning.xAxis = false;
        turning.zAxis = false;
        List<float> angles = [];
        for (int i = 0; i < 5; i++)
        {
            world.Step(0.5f);
            angles.Add(root.LocalRotation.Y);
        }
        Assert.Equal([90f, 180f, 270f, 360f, 0f], angles);
        Assert.Equal((0f, 0f), (root.LocalRotation.X, root.LocalRotation.Z));
    }
}
