import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import {TimesLarge_Stroke2_Corner0_Rounded as Cross} from '@/components/icons/TimesLarge'
import {useReading} from '@/components/kit/reading'
import {RADIUS} from '@/components/kit/tokens'
import {atoms as a} from '@/components/theme'
import {SingleImagePicker} from './SingleImagePicker'

interface Props {
  photos: readonly string[]
  /** How many there can be. */
  most: number
  onChange: (photos: string[]) => void
}

const TILE = {width: 76, height: 76, borderRadius: RADIUS.thumb, compact: true}

/** A few photos, each of which can be changed or removed, and the way to one more. */
export function PhotoTiles({photos, most, onChange}: Props) {
  const {t} = useLingui()
  const {row, atEnd} = useReading()
  return (
    <View style={[row, a.flex_wrap, a.gap_sm]}>
      {photos.map((photo, index) => (
        <View key={photo}>
          <SingleImagePicker
            {...TILE}
            label={t`Change the photo`}
            value={photo}
            onChange={address => onChange(photos.with(index, address))}
          />
          <Pressable
            role="button"
            accessibilityLabel={t`Remove the photo`}
            hitSlop={10}
            onPress={() => onChange(photos.filter(one => one !== photo))}
            style={[
              ...[a.absolute, a.align_center, a.justify_center, a.rounded_full],
              {top: 4, width: 24, height: 24, backgroundColor: 'rgba(0,0,0,0.6)'},
              atEnd(4),
            ]}
          >
            <Cross size="xs" fill="#fff" />
          </Pressable>
        </View>
      ))}
      {photos.length < most && (
        <SingleImagePicker
          key={photos.length}
          {...TILE}
          label={t`Add a photo`}
          value={undefined}
          onChange={address => onChange([...photos, address])}
        />
      )}
    </View>
  )
}
