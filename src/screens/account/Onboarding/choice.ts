/*
 * Turns the state of the toggle item around it and the theme into the styles of a pill, so it has
 * to be called from inside such an item.
 */
import {useItemContext} from '@/components/forms/Toggle'
import {atoms as a, useTheme} from '@/components/theme'

/** How a choice pill looks in the state of the toggle item around it. */
export function useOnboardingChoice() {
  const {palette, atoms, scheme} = useTheme()
  const {selected, hovered, focused, pressed} = useItemContext()
  const active = hovered || focused || pressed
  const touched = scheme === 'light' ? palette.contrast_200 : palette.contrast_50
  // Touching moves a chosen pill from contrast_900 to contrast_800, and a free one from
  // contrast_100 to contrast_200 in the light scheme or contrast_50 in others.
  const chosen = active ? palette.contrast_800 : palette.contrast_900
  const free = active ? touched : palette.contrast_100
  return {
    box: [
      a.rounded_full,
      a.px_2xl,
      {paddingVertical: 15, backgroundColor: selected ? chosen : free},
    ],
    ink: selected ? palette.contrast_100 : palette.contrast_900,
    quiet: selected ? palette.contrast_300 : atoms.text_contrast_medium.color,
  }
}
