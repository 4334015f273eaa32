/*
 * Builds small trees of objects, sets a layer at the root and reads which layer the objects below
 * it have afterwards. The constructor makes the root, and a test hangs its own objects below it
 * before it sets a layer. Two things hold back a layer that isn't forced: certain names of objects
 * higher up, and the guild layer on the object itself.
 */
using static Vellicor.Game.eLayerType;

namespace Vellicor.Game.Tests;

/// <summary>Tests how an object's layer spreads to the objects below it. At first, all objects of these tests are on the layer <see cref="Water"/>.</summary>
public sealed class LayerTests : IDisposable
{
    readonly World world = new();
    readonly SceneObject root;

    public LayerTests() => root = Add("root", parent: null);

    public void Dispose() => world.Dispose();

    [Fact]
    public void Everything_below_an_object_gets_its_layer()
    {
        SceneObject child = Add("child", root);
        SceneObject grandchild = Add("grandchild", child);

        Util.SetLayer(root, Popup, force: false);

        Assert.Equal(Popup, GetLayer(root));
        Assert.Equal(Popup, GetLayer(child));
        Assert.Equal(Popup, GetLayer(grandchild));
    }

    [Theory]
    [InlineData("Exclude")]
    [InlineData("AssetInfo")]
    public void What_is_below_an_object_with_this_name_keeps_its_layer_unless_it_is_forced(string name)
    {
        SceneObject belowExcluded = Add("below", Add(name, root));

        Util.SetLayer(root, Popup, force: false);
        // Read before the forced call, which overwrites the layer.
        eLayerType layerWithoutForce = GetLayer(belowExcluded);
        Util.SetLayer(root, Popup, force: true);

        Assert.Equal(Water, layerWithoutForce);
        Assert.Equal(Popup, GetLayer(belowExcluded));
    }

    [Theory]
    //          name         layer below it
    [InlineData("AssetInfo", Popup)]
    [InlineData("Exclude",   Water)]
    public void The_bar_with_the_players_assets_can_be_included_without_all_excluded_objects(string name, eLayerType expectedLayer)
    {
        SceneObject belowExcluded = Add("below", Add(name, root));

        Util.SetLayerIncludingAssetInfo(root, Popup);

        // Below AssetInfo the new layer arrives, while Exclude still holds it back and leaves
        // Water.
        Assert.Equal(expectedLayer, GetLayer(belowExcluded));
    }

    [Fact]
    public void Objects_of_the_guilds_window_keep_their_layer_unless_it_is_forced()
    {
        SceneObject guild = Add("guild", root);
        guild.Layer = (int)GuildUIUnit;

        // Both ways without force run before the layer is read, so a change by either of them
        // would show.
        Util.SetLayer(root, Popup, force: false);
        Util.SetLayerIncludingAssetInfo(root, Popup);
        eLayerType layerWithoutForce = GetLayer(guild);
        Util.SetLayer(root, Popup, force: true);

        Assert.Equal(GuildUIUnit, layerWithoutForce);
        Assert.Equal(Popup, GetLayer(guild));
    }

    [Fact]
    public void An_object_can_get_the_layer_that_was_set_last()
    {
        SceneObject otherObject = Add("other", parent: null);
        // This call makes Popup the layer that was set last. The root is still on Water, so it can
        // get Popup only from what was remembered here.
        Util.SetLayer(otherObject, Popup, force: false);

        Util.SetToCurrentLayer(root);

        Assert.Equal(Popup, GetLayer(root));
    }

    static SceneObject Add(string name, SceneObject? parent) => new(name, parent) { Layer = (int)Water };

    static eLayerType GetLayer(SceneObject sceneObject) => (eLayerType)sceneObject.Layer;
}
