import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import {useAnnounced} from '@/components/kit/announced'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {Offer} from '@/components/voz/kit/Offer'
import {Card, Plain} from '@/components/voz/kit/parts'
import {S, SFONT} from '@/lib/voz/look/look'
import {COACH} from '@/lib/voz/table/rail'

/** The house plays the player's seat until they say that they are there again. */
export function AwayCard({onBack}: {onBack: () => void}) {
  const {t} = useLingui()
  const title = t`The house plays for you`
  useAnnounced(title)
  return (
    <View style={styles.middle}>
      <Card testID="sigAway">
        <Text accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
        <Text style={styles.line}>{t`Your seat is still yours.`}</Text>
        <Plain
          strong
          testID="sigBack"
          label={t`I’m back`}
          hint={t`You play on from here`}
          onPress={onBack}
        />
      </Card>
    </View>
  )
}

export function TakeSeat({top, onPress}: {top: number; onPress: () => void}) {
  const {t} = useLingui()
  return (
    <Offer
      top={top}
      onPress={onPress}
      testID="sigTakeSeat"
      label={t`Take the seat`}
      hint={t`You play on for this side`}
    />
  )
}

/** Points at the microphone. `top` is its button's. */
export function MicCoach({top, start}: {top: number; start: number}) {
  const {t} = useLingui()
  const {atStart, textStart} = useReading()
  return (
    <View testID="sigMicCoach" style={[styles.coach, {top}, atStart(start)]}>
      <Text
        numberOfLines={COACH.lines}
        maxFontSizeMultiplier={COACH.maxScale}
        textBreakStrategy="balanced"
        style={[textStart, styles.coachWords]}
      >
        {t`Tap the microphone to talk with the table`}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  middle: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'box-none',
  },
  title: {color: S.text, fontSize: SFONT.title, fontWeight: '800', textAlign: 'center'},
  line: {color: S.textSoft, fontSize: SFONT.base, textAlign: 'center'},
  coach: {
    position: 'absolute',
    width: COACH.w,
    pointerEvents: 'none',
    borderRadius: 12,
    paddingHorizontal: COACH.pad.across,
    paddingVertical: COACH.pad.down,
    borderWidth: COACH.border,
    borderColor: S.gold,
    backgroundColor: S.duskDeep,
  },
  coachWords: {color: S.text, fontSize: SFONT.small, lineHeight: 15, fontWeight: '700'},
})
