namespace Tindervale.Gameplay.Core;

/// <summary>What an authored id can name.</summary>
public enum ContentId
{
    Weapon,
    Unit,
    Layout,
    Theme,
    Currency,

    /// <summary>A reward in its short text form, such as "currency.soft".</summary>
    Reward,

    PerkKind,
    TalentEffect,
}

/// <summary>Says what the id in a field names, or the ids in a list, so that one check finds every dead reference.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class NamesAttribute(ContentId kind) : Attribute
{
    public ContentId Kind { get; } = kind;
}

/// <summary>The field holds the key of a text in that group, or a whole term if the group is empty.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class TextKeyAttribute(string group) : Attribute
{
    public string Group { get; } = group;
}
