/**
 * Returns null, so mounting it adds nothing to the view.
 */
export const FilterPanel = () => null
