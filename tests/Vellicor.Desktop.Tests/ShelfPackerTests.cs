namespace Vellicor.Desktop;

public sealed class ShelfPackerTests
{
    const int Width = 512, Height = 256;

    [Fact]
    public void Boxes_never_overlap_however_many_come_and_go()
    {
        var shelves = new ShelfPacker(Width, Height);
        var chance = new Random(1);
        var placed = new List<(int X, int Y, int Width, int Height)>();
        int refused = 0;
        for (int i = 0; i < 5000; i++)
        {
            if (placed.Count > 0 && chance.Next(5) < 2)
            {
                var gone = placed[chance.Next(placed.Count)];
                placed.Remove(gone);
                shelves.Release(gone.X, gone.Y, gone.Width);
                continue;
            }
            (int width, int height) = (chance.Next(4, 90), chance.Next(4, 90));
            if (!shelves.TryPlace(width, height, out int x, out int y))
            {
                refused++;
                continue;
            }
            Assert.True(x >= 0 && y >= 0 && x + width <= Width && y + height <= Height);
            Assert.DoesNotContain(placed, other => x < other.X + other.Width && other.X < x + width && y < other.Y + other.Height && other.Y < y + height);
            placed.Add((x, y, width, height));
        }
        Assert.True(refused > 0);

        foreach (var box in placed)
            shelves.Release(box.X, box.Y, box.Width);
        Assert.True(shelves.TryPlace(Width, Height, out _, out _), "an empty page has room for all");
    }
}
