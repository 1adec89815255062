namespace Harborbite.City.Upgrades.IngredientSystem;

/// <summary>The card of an ingredient.</summary>
public sealed class IngredientUpgrade : UpgradableObject;
