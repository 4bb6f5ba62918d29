/*
 * Lays a one-line label over a tile, made of the verb for the offer's flow and, from offerWords,
 * the price and the number of further offers. It stands outside the layout of the tile and lets
 * presses through to the card beneath.
 */
import {StyleSheet, View} from 'react-native'
import type {PostOffer} from '@/atproto/lexicon/feed'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {useSession} from '@/state/session'
import {offerWords} from './offer'
import {useVerbWord} from './verbs'

/** Says on a post's picture what one can do there, and for how much. */
export function OfferChip({offer}: {offer: PostOffer}) {
  const verbOf = useVerbWord()
  const {atStart} = useReading()
  const {currentAccount} = useSession()
  // Sellers see no chip on their own posts. With nobody signed in the right side is undefined, so
  // the chip shows. The hooks must stay above this return.
  if (offer.sellerDid === currentAccount?.did) return null
  return (
    <View style={[styles.chip, atStart(8)]}>
      <Text
        numberOfLines={1}
        style={[a.text_2xs, a.font_bold, a.leading_tight, a.tabular, styles.ink]}
      >
        {offerWords(offer, verbOf(offer.flow))}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  chip: {
    position: 'absolute',
    top: 8,
    // The mark of a video stands beside it.
    maxWidth: '75%',
    minHeight: 22,
    borderRadius: 7,
    paddingHorizontal: 7,
    justifyContent: 'center',
    backgroundColor: 'rgba(11, 13, 17, 0.72)',
    pointerEvents: 'none',
  },
  ink: {color: '#FFFFFF'},
})
