/*
 * Shows one theme as a row of two parts: a wide press area that calls `onLook`, and a menu with
 * the deeds that fit the theme's state. The menu stands beside the press area and not in it, so
 * opening it doesn't press the row. The row changes nothing itself but hands the theme to its
 * parent's callbacks. `isBusy` only adds a loader and blocks neither the press nor the menu.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import {isInstant} from '@/base/values'
import {CircleCheck_Stroke2_Corner0_Rounded as Tick} from '@/components/icons/CircleCheck'
import {PaintRoller_Stroke2_Corner2_Rounded as Roller} from '@/components/icons/PaintRoller'
import {SquareBehindSquare4_Stroke2_Corner0_Rounded as Copy} from '@/components/icons/SquareBehindSquare4'
import {Trash_Stroke2_Corner0_Rounded as Trash} from '@/components/icons/Trash'
import {useReading} from '@/components/kit/reading'
import {Loader} from '@/components/Loader/Loader'
import {RowMenu} from '@/components/shop/seller-list/RowMenu'
import {Status} from '@/components/studio-kit/Status'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {LookTile} from '@/components/web-store/builder/LookTile'
import type {Theme} from '@/lib/web-store/api/themes'

/**
 * Each gets the whole theme, so that the receiver can name it in a question. `useDeeds` returns
 * these same callbacks, and the list spreads them into its rows.
 */
export interface ThemeDeeds {
  onActivate: (theme: Theme) => void
  onLook: (theme: Theme) => void
  onCopy: (theme: Theme) => void
  onDelete: (theme: Theme) => void
}

interface Props extends ThemeDeeds {
  theme: Theme
  /** It is being copied or made active. */
  isBusy: boolean
}

/** One look of the store. A press changes it. */
export function ThemeRow({theme, isBusy, ...deeds}: Props) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const {listed, row} = useReading()
  const {id, name, isActive, updatedAt, globalSettings} = theme
  // Told in two places: in the label for screen readers and in the status on view.
  const active = t`Visitors see it`
  // The check comes first because a date that can't be read would make the formatting throw. If it
  // fails, the row tells no date: undefined and '1772712000000' both leave the name alone.
  const changedAt = isInstant(updatedAt) && i18n.date(updatedAt, {day: 'numeric', month: 'long'})
  const changed = changedAt ? t`Changed on ${changedAt}` : ''
  // Left out of the menu, as `remove` is, when the theme is active: the look that visitors see can
  // be neither activated again nor deleted from here.
  const activate = {label: t`Make active`, icon: Tick, onPress: () => deeds.onActivate(theme)}
  const remove = {label: t`Delete`, icon: Trash, onPress: () => deeds.onDelete(theme)}
  return (
    <View testID={`theme-${id}`} style={[row, a.align_center]}>
      <Pressable
        role="button"
        accessibilityLabel={listed([name, isActive ? active : changed])}
        accessibilityHint={t`Changes its colours and letters`}
        onPress={() => deeds.onLook(theme)}
        style={({pressed}) => [
          row,
          a.flex_1,
          a.align_center,
          a.gap_md,
          a.p_md,
          pressed && {opacity: 0.6},
        ]}
      >
        <LookTile settings={globalSettings} />
        <View style={[a.flex_1, a.gap_2xs]}>
          <Text emoji numberOfLines={2} style={[a.text_md, a.font_semi_bold]}>
            {name}
          </Text>
          {isActive ? (
            <Status label={active} tone="positive" />
          ) : (
            <Text numberOfLines={2} style={[a.text_sm, atoms.text_contrast_medium]}>
              {changed}
            </Text>
          )}
        </View>
      </Pressable>
      {isBusy && <Loader size="md" />}
      <View style={a.px_sm}>
        <RowMenu
          label={t`More about ${name}`}
          items={[
            ...(isActive ? [] : [activate]),
            {label: t`Look`, icon: Roller, onPress: () => deeds.onLook(theme)},
            {label: t`Copy`, icon: Copy, onPress: () => deeds.onCopy(theme)},
            ...(isActive ? [] : [remove]),
          ]}
        />
      </View>
    </View>
  )
}
