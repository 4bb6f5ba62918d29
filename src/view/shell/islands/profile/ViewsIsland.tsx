/*
 * Shows a short invitation, with an icon, a title and one line of text, above a single button that
 * leads on to the full list of viewers. The press goes through the island's own press helper, and
 * from there to `openFromIsland`, which is told the route and the landing.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {Eye_Stroke2_Corner0_Rounded as Eye} from '@/components/icons/Eye'
import {useIslandPress} from '@/components/island/press'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {VIEWS_LANDING} from '@/state/shell/islands/landing'
import {openFromIsland} from '@/state/shell/islands/open-from-island'

/** Leads to the people who looked at the user's profile. */
export function ViewsIsland() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  // Turns a handler into the props that are spread on the button. The button has no `onPress` of
  // its own, and one added after the spread would replace whatever the helper put there under that
  // name.
  const press = useIslandPress()
  // The third argument is left undefined only to let the landing take the fourth place. Nothing is
  // opened until the button calls this.
  const seeAll = () => openFromIsland('profile', 'ProfileViewers', undefined, VIEWS_LANDING)
  return (
    <View style={[a.align_center, a.gap_md, a.px_xl, a.pt_2xl, a.pb_lg]}>
      <Eye size="2xl" style={atoms.text} />
      <Text accessibilityRole="header" style={[a.text_2xl, a.font_bold, a.text_center]}>
        {t`Who looked at your profile`}
      </Text>
      <Text style={[a.text_md, a.leading_snug, a.text_center, atoms.text_contrast_medium]}>
        {t`See who came by, and how often.`}
      </Text>
      <Button
        label={t`See all`}
        color="primary"
        size="large"
        style={[a.w_full, a.mt_md]}
        {...press(seeAll)}
      >
        <ButtonText>{t`See all`}</ButtonText>
      </Button>
    </View>
  )
}
