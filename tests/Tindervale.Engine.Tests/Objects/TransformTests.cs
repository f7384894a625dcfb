/*
 * Checks the arithmetic between local and world places, and the order of siblings, on bare objects
 * without host or scene. World values are written to a child and read back under turned, mirrored
 * and scaled parents, or local values are changed and the world place is compared with numbers
 * worked out by hand. Close allows for rounding, since turns go through sines and cosines.
 */
using System.Numerics;
using Tindervale.Engine.Objects;
using Xunit;

namespace Tindervale.Engine.Tests.Objects;

public sealed class TransformTests
{
    /// <summary>
    /// The rows cover a plain parent, a scaled and turned one, and a mirror on each axis. A mirror
    /// reverses the sense of turning, so simply adding the angles of parent and child would fail in
    /// the last two.
    /// </summary>
    [Theory]
    [InlineData(1, 1, 0, 2, 3, 90)]
    [InlineData(2, 2, 90, -1, 0, 180)]
    [InlineData(-1, 1, 0, 0, 3, -90)]
    [InlineData(1, -1, 30, 0, 3, 120)]
    public void Turns_and_mirrors_of_the_parent_reach_the_child(float scaleX, float scaleY, float turn, float x, float y, float rotation)
    {
        var parent = new SceneObject("parent").Transform;
        var child = new SceneObject("child", parent).Transform;
        parent.LocalScale = new Vector2(scaleX, scaleY);
        parent.LocalRotation = turn;
        parent.LocalPosition = new Vector3(1, 1, 5);
        child.Rotation = rotation;
        child.Position = new Vector3(x, y, 7);

        Close(new Vector3(x, y, 7), child.Position);
        Close(rotation, child.Rotation);

        // The direction in which the child looks up, once by its angle and once by its matrix.
        Close(new Vector3(Vector2.Normalize(child.ToWorld(Vector2.UnitY) - child.ToWorld(Vector2.Zero)), 0), new Vector3(child.Up, 0));
        // Going out to the world and back must undo scale, turn, mirror and shift together, depth
        // included.
        Close(new Vector3(3, 4, 5), child.ToLocal(child.ToWorld(new Vector3(3, 4, 5))));
    }

    [Fact]
    public void Written_up_points_there_under_a_mirrored_parent_too()
    {
        var parent = new SceneObject("parent").Transform;
        parent.LocalScale = new Vector2(-2, 2);
        parent.LocalRotation = 20;
        var child = new SceneObject("child", parent).Transform;
        // The direction need not have length 1: (3, 4) has length 5 and reads back as (0.6, 0.8).
        child.Up = new Vector2(3, 4);
        Close(new Vector3(0.6f, 0.8f, 0), new Vector3(child.Up, 0));
    }

    [Fact]
    public void Kept_matrices_follow_every_change_above()
    {
        var top = new SceneObject("top").Transform;
        var middle = new SceneObject("middle", top).Transform;
        var leaf = new SceneObject("leaf", middle).Transform;
        leaf.LocalPosition = new Vector3(1, 0, 0);
        // This read comes before the changes on purpose: a matrix worked out here and kept must be
        // dropped when something above moves.
        Close(new Vector3(1, 0, 0), leaf.Position);
        top.LocalPosition = new Vector3(0, 5, 0);
        Close(new Vector3(1, 5, 0), leaf.Position);
        middle.LocalScale = new Vector2(2, 2);
        // The scale of middle doubles the leaf's 1 to 2, and top still adds 5.
        Close(new Vector3(2, 5, 0), leaf.Position);
        var other = new SceneObject("other").Transform;
        other.LocalRotation = 90;
        middle.SetParent(other);
        // The shift of top is gone with the old parent; the leaf's (2, 0) turned by 90 degrees
        // becomes (0, 2).
        Close(new Vector3(0, 2, 0), leaf.Position);
        Close(new Vector3(1, 0, 0), leaf.ToLocal(leaf.ToWorld(new Vector3(1, 0, 0))));
    }

    [Fact]
    public void A_new_parent_keeps_the_local_place_or_the_place_in_the_world()
    {
        var parent = new SceneObject("parent").Transform;
        parent.LocalPosition = new Vector3(10, 0, 0);
        parent.LocalRotation = 90;
        parent.LocalScale = new Vector2(2, 2);
        var child = new SceneObject("child").Transform;
        child.LocalPosition = new Vector3(1, 2, 0);
        child.SetParent(parent);
        Close(new Vector3(1, 2, 0), child.LocalPosition);
        // In the world the child stands at (1, 2) doubled to (2, 4), turned to (-4, 2) and shifted
        // by 10, which is (6, 2). Keeping that without a parent means its local turn and scale
        // take over the parent's 90 and 2.
        child.SetParent(null, keepWorld: true);
        Close(new Vector3(6, 2, 0), child.Position);
        Close(90, child.LocalRotation);
        Close(2, child.LocalScale.X);
    }

    /// <summary>
    /// The index counts among the remaining siblings: without a they are b c d, and place 2 puts it
    /// before d. Numbers beyond either end are held to it, so 99 means last and -1 first.
    /// </summary>
    [Theory]
    [InlineData("a", 2, "b c a d")]
    [InlineData("d", 0, "d a b c")]
    [InlineData("b", 99, "a c d b")]
    [InlineData("c", -1, "c a b d")]
    public void A_written_place_counts_after_the_child_was_taken_out(string name, int place, string expected)
    {
        var parent = new SceneObject("parent");
        foreach (var child in "abcd") _ = new SceneObject(child.ToString(), parent.Transform);
        parent.Child(name)!.Transform.SiblingIndex = place;
        Assert.Equal(expected, string.Join(' ', Enumerable.Range(0, 4).Select(i => parent.Transform.ChildAt(i).Name)));
    }

    [Fact]
    public void An_object_cannot_hang_below_itself()
    {
        var parent = new SceneObject("parent").Transform;
        var child = new SceneObject("child", parent).Transform;
        // A parent hung below its own child would close a ring that walks up or down the tree
        // could not leave.
        Assert.Throws<ArgumentException>(() => parent.SetParent(child));
    }

    private static void Close(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 1e-4f, $"expected {expected}, got {actual}");

    /// <summary>
    /// Angles are compared as plain numbers, so -180 would not pass for 180.
    /// </summary>
    private static void Close(float expected, float actual) => Assert.Equal(expected, actual, 1e-3f);
}
