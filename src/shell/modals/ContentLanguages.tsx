import {Trans, useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {Text} from '@/components/legacy-theme/Text'
import {usePalette} from '@/components/legacy-theme/theme'
import {atoms as a} from '@/components/theme'
import {APP_LANGUAGES} from '@/locale/helpers'
import {byShortCode, LANGUAGES} from '@/locale/languages'
import {useLanguagePrefs, useLanguagePrefsApi} from '@/state/preferences/languages'
import {LanguageToggle} from './LanguageToggle'

export const snapPoints = ['62%', '100%']

/** Chooses the languages in which posts are shown. */
export function Component() {
  const {t} = useLingui()
  const {text, textLight} = usePalette('default')
  const {close} = Dialog.useDialogContext()
  const {contentLanguages} = useLanguagePrefs()
  const {toggleContentLanguage} = useLanguagePrefsApi()
  // Those chosen by now come first. They stay where they are while the list is open.
  const [languages] = useState(() => {
    const isChosen = ({code2}: {code2: string}) => contentLanguages.includes(code2)
    const named = byShortCode([...APP_LANGUAGES, ...LANGUAGES])
    return [...named.filter(isChosen), ...named.filter(language => !isChosen(language))]
  })
  return (
    <Dialog.InnerFlatList
      data={languages}
      keyExtractor={({code2}) => code2}
      renderItem={({item: {code2, name}}) => (
        <LanguageToggle
          code2={code2}
          name={name}
          langType="contentLanguages"
          onPress={() => toggleContentLanguage(code2)}
        />
      )}
      ListHeaderComponent={
        <View style={[a.px_xl, a.pb_lg, a.gap_xs]}>
          <Text
            accessibilityRole="header"
            type="lg-bold"
            lineHeight={1.2}
            style={[text, a.text_center, {fontSize: 22}]}
          >
            <Trans>Languages of posts</Trans>
          </Text>
          <Text type="lg" style={[textLight, a.text_center]}>
            <Trans>
              Which languages would you like to see? With none chosen, all of them show.
            </Trans>
          </Text>
        </View>
      }
      footer={
        <Dialog.FlatListFooter>
          <Button label={t`Done`} size="large" color="primary" onPress={() => close()}>
            <ButtonText>{t`Done`}</ButtonText>
          </Button>
        </Dialog.FlatListFooter>
      }
    />
  )
}
