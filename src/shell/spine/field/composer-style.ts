import {StyleSheet} from 'react-native'
import {SPINE_PRIMARY} from '@/components/kit/tokens'
import {SPINE} from '@/components/spine/geometry'

const round = {
  width: SPINE.SEAT,
  height: SPINE.SEAT,
  borderRadius: SPINE.SEAT / 2,
  alignItems: 'center',
  justifyContent: 'center',
} as const

/** What the spine's composers are made of: a pill with round seats, a field that grows, a way to send. */
export const spineComposer = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    minHeight: SPINE.PILL_H,
    paddingHorizontal: 5,
    borderRadius: SPINE.PILL_H / 2,
    backgroundColor: 'rgba(128,128,128,0.16)',
  },
  seat: round,
  send: {...round, backgroundColor: SPINE_PRIMARY},
  input: {
    flex: 1,
    maxHeight: 92,
    paddingHorizontal: 8,
    paddingVertical: 12,
    fontSize: SPINE.SENTENCE_SIZE,
  },
})
