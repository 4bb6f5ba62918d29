import {Trans} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {View} from 'react-native'
import {Loader} from '@/components/Loader/Loader'
import {AskMirvakStill} from '@/components/star/drawing'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  isLoading: boolean
  isAtEnd: boolean
  renderEndOfFeed?: () => ReactNode
}

/** Below the last post: the next page on its way, or the feed's end. Its height stays the same. */
export function FeedFooter({isLoading, isAtEnd, renderEndOfFeed}: Props) {
  if (isAtEnd && renderEndOfFeed) return renderEndOfFeed()
  return (
    <View style={[a.align_center, a.justify_center, {height: 140}]}>
      {isLoading ? <Loader size="xl" /> : isAtEnd && <EndOfFeed />}
    </View>
  )
}

function EndOfFeed() {
  const {atoms} = useTheme()
  return (
    <>
      <AskMirvakStill size={28} />
      <Text style={[a.text_sm, a.mt_sm, atoms.text_contrast_medium]}>
        <Trans>You have seen it all</Trans>
      </Text>
    </>
  )
}
