import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import {useDialogContext} from '@/components/Dialog'
import {ArrowOutOfBoxModified_Stroke2_Corner2_Rounded as ShareIcon} from '@/components/icons/ArrowOutOfBoxModified'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {useTheme} from '@/components/theme'
import {openShareApp, SHARE_APPS} from '@/lib/links/share-apps'
import {logger} from '@/logger'
import {CircleCard, LabelledCircle} from './CircleCard'
import {SidewaysRow} from './SidewaysRow'

interface Props {
  url: string
  onPressShareVia: () => void
  circleBg: string
}

/** The ways out of the app: the phone's own sheet, and the apps that people send links with. */
export function ShareToAppsRow({url, onPressShareVia, circleBg}: Props) {
  const {t} = useLingui()
  const {mirror} = useReading()
  const {close} = useDialogContext()
  const textColor = useTheme().atoms.text.color
  return (
    <SidewaysRow>
      <View style={mirror}>
        <CircleCard
          icon={ShareIcon}
          label={t`Share`}
          circleBg={circleBg}
          textColor={textColor}
          onPress={onPressShareVia}
        />
      </View>
      {SHARE_APPS.map(app => (
        <View key={app.key} style={mirror}>
          <LabelledCircle
            label={app.label}
            circleBg={app.color}
            textColor={textColor}
            onPress={() =>
              close(() => {
                openShareApp(app, url).catch(error =>
                  logger.error('post: not shared', {safeMessage: error}),
                )
              })
            }
          >
            <Text style={styles.letter}>{app.label[0]}</Text>
          </LabelledCircle>
        </View>
      ))}
    </SidewaysRow>
  )
}

const styles = StyleSheet.create({
  letter: {color: '#FFFFFF', fontSize: 20, lineHeight: 26, fontWeight: '700', textAlign: 'center'},
})
