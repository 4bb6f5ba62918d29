import {StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {LoadingPlaceholder} from '@/components/placeholders/LoadingPlaceholder'
import {SIDE} from './Section'

const SECTIONS = ['things', 'address']
const FIELDS = ['first', 'second']

/** The shape of the page that is on its way. `hairline` is the colour of its lines. */
export function CheckoutSkeleton({hairline}: {hairline: string}) {
  const {selfStart} = useReading()
  return (
    <View aria-hidden importantForAccessibility="no-hide-descendants">
      {SECTIONS.map(key => (
        <View key={key} style={[styles.section, {borderTopColor: hairline}]}>
          <LoadingPlaceholder width={72} height={10} style={selfStart} />
          <LoadingPlaceholder width="100%" height={14} />
          <LoadingPlaceholder width="60%" height={14} style={selfStart} />
        </View>
      ))}
      <View style={styles.fields}>
        {FIELDS.map(key => (
          <LoadingPlaceholder key={key} width="100%" height={48} style={styles.field} />
        ))}
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  section: {
    gap: 12,
    paddingHorizontal: SIDE,
    paddingVertical: 18,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  fields: {gap: 12, paddingHorizontal: SIDE, paddingTop: 18},
  field: {borderRadius: 12},
})
