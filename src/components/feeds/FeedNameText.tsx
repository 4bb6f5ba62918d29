import type {StyleProp, TextStyle} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {LoadingPlaceholder} from '@/components/placeholders/LoadingPlaceholder'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import {useFeedSourceInfoQuery} from '@/state/feeds/queries/source/queries'

interface Props {
  uri: string
  /** Words lead nowhere on a phone: the row around them is what is pressed. */
  href?: string
  numberOfLines?: number
  style?: StyleProp<TextStyle>
}

/** The name of the feed that a post came from. */
export function FeedNameText({uri, numberOfLines, style}: Props) {
  const {text_contrast_medium} = useTheme().atoms
  const {marginStart} = useReading()
  const {data, isError} = useFeedSourceInfoQuery({uri})
  if (!data && !isError) {
    return <LoadingPlaceholder width={80} height={8} style={[marginStart(4), a.mt_xs]} />
  }
  const label = data?.displayName || (uri.split('/').at(-1) ?? '')
  return (
    <Text
      emoji
      accessibilityLabel={label}
      numberOfLines={numberOfLines}
      style={[text_contrast_medium, style]}
    >
      {sanitizeDisplayName(label)}
    </Text>
  )
}
