/*
 * Tests the packer with thousands of random placements and releases on one page. The list of boxes
 * mirrors what the packer should hold, and each new box is checked against it.
 */
namespace Vellicor.Desktop;

public sealed class ShelfPackerTests
{
    const int PageWidth = 512;
    const int PageHeight = 256;

    readonly record struct Box(int X, int Y, int Width, int Height)
    {
        /// <summary>
        /// Boxes that only touch don't overlap: one from 0 with width 10 leaves 10 free for the
        /// next.
        /// </summary>
        public bool Overlaps(Box other) =>
            X < other.X + other.Width && other.X < X + Width && Y < other.Y + other.Height && other.Y < Y + Height;
    }

    [Fact]
    public void Boxes_never_overlap_however_many_are_placed_and_released()
    {
        var packer = new ShelfPacker(PageWidth, PageHeight);
        // The fixed seed repeats the same sequence in each run, so a failure can be reproduced.
        var random = new Random(1);
        var boxes = new List<Box>();
        int refusedCount = 0;
        for (int i = 0; i < 5000; i++)
        {
            // Two of five steps release a box, so the page fills up over time.
            bool releasesBox = boxes.Count > 0 && random.Next(5) < 2;
            if (releasesBox)
                ReleaseAnyBox();
            else
                PlaceNewBox();
        }
        Assert.True(refusedCount > 0, "The page was never full, so this has tested little.");

        // After the last boxes are released, the whole page must be available in one piece again.
        foreach (Box box in boxes)
            packer.Release(box.X, box.Y, box.Width);
        Assert.True(packer.TryPlace(PageWidth, PageHeight, out _, out _), "An empty page must have room for a box of its own size.");

        void ReleaseAnyBox()
        {
            Box box = boxes[random.Next(boxes.Count)];
            boxes.Remove(box);
            packer.Release(box.X, box.Y, box.Width);
        }

        void PlaceNewBox()
        {
            (int width, int height) = (random.Next(4, 90), random.Next(4, 90));
            if (!packer.TryPlace(width, height, out int x, out int y))
            {
                refusedCount++;
                return;
            }
            var newBox = new Box(x, y, width, height);
            Assert.True(x >= 0 && y >= 0 && x + width <= PageWidth && y + height <= PageHeight);
            Assert.DoesNotContain(boxes, newBox.Overlaps);
            boxes.Add(newBox);
        }
    }
}
