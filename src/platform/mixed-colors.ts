/**
 * Takes the place of the navigators' own mixer of colours. They load it with their first screen, for headers and badges
 * that this app draws itself. No import names it: the bundler puts it there.
 */
export default (color: unknown): unknown => require('color')(color)
