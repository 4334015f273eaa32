/*
 * Checks, by stepping a world and reading the object's local angles, that a turning component
 * follows the world's time on the one axis left switched on.
 */
namespace Vellicor.Game.Tests;

public sealed class AutoRotateTests : IDisposable
{
    readonly World world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void An_object_turns_only_about_the_chosen_axis_and_begins_anew_after_each_rotation()
    {
        var wheel = new SceneObject("wheel");
        AutoRotate rotation = wheel.AddComponent<AutoRotate>();
        rotation.SecondsPerRotation = 2f;
        rotation.xAxis = false;
        rotation.zAxis = false;

        List<float> angles = [];
        // One rotation takes 2 s, so a step of 0.5 s adds 90°. The fourth step shows 360 and not
        // yet 0; the fifth shows 0.
        for (int quarter = 0; quarter < 5; quarter++)
        {
            world.Step(0.5f);
            angles.Add(wheel.LocalRotation.Y);
        }

        Assert.Equal([90f, 180f, 270f, 360f, 0f], angles);
        Assert.Equal(0f, wheel.LocalRotation.X);
        Assert.Equal(0f, wheel.LocalRotation.Z);
    }
}
