import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {useReading} from '@/components/kit/reading'
import {shownLink} from '@/components/shop/shop-share/share'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {isolated} from '@/lib/strings/text'
import {useOpenComposer} from '@/state/composer/useOpenComposer'

interface Props {
  text: string
  /** The address in it, which a post shows in short. */
  link: string
  testID?: string
}

/** A post with which a shop can open. It can still be changed before it goes out. */
export function OpeningPostCard({text, link, testID}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {typed, selfStart} = useReading()
  const {openComposer} = useOpenComposer()
  return (
    <View style={[a.p_lg, a.gap_md, {borderRadius: 18}, atoms.bg_contrast_25]}>
      <Text emoji style={[a.text_md, a.leading_snug, typed]}>
        {text.replace(link, () => isolated(shownLink(link)))}
      </Text>
      <Button
        testID={testID}
        label={t`Post it`}
        accessibilityHint={t`Opens it, so that you can change it and send it`}
        size="small"
        color="secondary"
        style={selfStart}
        onPress={() => openComposer({text, logContext: 'Studio'})}
      >
        <ButtonText>{t`Post it`}</ButtonText>
      </Button>
    </View>
  )
}
