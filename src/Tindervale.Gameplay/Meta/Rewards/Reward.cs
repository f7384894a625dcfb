namespace Tindervale.Gameplay.Meta.Rewards;

/// <summary>
/// One thing the player gains or pays outside a battle. A mutable object that services pass on by reference: whoever
/// keeps one beyond the call keeps a <see cref="Clone"/>.
/// </summary>
public sealed class Reward
{
    // Content files name these fields.
    public RewardKind kind;
    public string? id;
    public int amount;
    public string? contextId;
    public RewardFallbackConfig? fallback;

    public Reward()
    {
    }

    public Reward(RewardKind kind, string? id, int amount, string? contextId = null, RewardFallbackConfig? fallback = null)
    {
        this.kind = kind;
        this.id = id ?? "";
        this.amount = amount;
        this.contextId = contextId ?? "";
        this.fallback = fallback;
    }

    public RewardKind Kind => kind;

    /// <summary>The item within the kind, such as a currency or a weapon.</summary>
    public string Id => id ?? "";

    public int Amount => amount;

    /// <summary>A second key, used by activity points and meta counters only.</summary>
    public string ContextId => contextId ?? "";

    /// <summary>Granted in place of a reward that cannot be granted.</summary>
    public RewardFallbackConfig? Fallback => fallback;

    public Reward Clone() => new(kind, id, amount, contextId, fallback?.Clone());

    public void ChangeAmount(int newAmount) => amount = newAmount;
}

/// <summary>The replacement for a reward that cannot be granted. It has no fallback itself.</summary>
public sealed class RewardFallbackConfig
{
    public RewardKind kind;
    public string? id;
    public int amount;
    public string? contextId;

    public RewardFallbackConfig()
    {
    }

    public RewardFallbackConfig(RewardKind kind, string? id, int amount, string? contextId = null)
    {
        this.kind = kind;
        this.id = id ?? "";
        this.amount = amount;
        this.contextId = contextId ?? "";
    }

    public RewardKind Kind => kind;
    public string Id => id ?? "";
    public int Amount => amount;
    public string ContextId => contextId ?? "";

    public RewardFallbackConfig Clone() => new(kind, id, amount, contextId);
}
