/*
 * Shows the possible partners as a wrapping row of ringed faces in a sheet, and hands the seat of
 * the pressed one to `onDeclare`. It does not close itself after a choice: the parent owns `open`
 * and has to turn it off.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {useRow} from '@/components/kit/row'
import {
  MirvakSheet,
  SheetNoteText,
  SheetScroll,
  useSheetInk,
  useSheetTitle,
} from '@/components/MirvakSheet'
import {InitialFace} from '@/components/people/InitialsFace/InitialFace'
import {Text} from '@/components/Text/Text'
import {S, SFONT, scap} from '@/lib/voz/look/look'
import {iso} from '@/lib/voz/words/inline'

interface RedoufCandidate {
  /**
   * Both the React key and the value that is declared, so it must be unique among the candidates.
   */
  seat: number
  name: string
  colour?: string
  /** The cloth of the face. */
  skin?: number
}

interface PageProps {
  candidates: readonly RedoufCandidate[]
  /** Of a face. */
  size?: number
  onDeclare: (seat: number) => void
}

interface Props extends PageProps {
  open: boolean
  onClose: () => void
}

/** For which partner the redouf is declared. */
export function RedoufSheet({open, onClose, ...page}: Props) {
  const {t} = useLingui()
  return (
    <MirvakSheet open={open} onClose={onClose} label={t`Share with whom?`} testID="sigRedoufSheet">
      <Candidates {...page} />
    </MirvakSheet>
  )
}

/**
 * A component of its own, rendered inside MirvakSheet, so that the sheet's hooks run beneath the
 * sheet and not in the component that creates it.
 */
function Candidates({candidates, size = 56, onDeclare}: PageProps) {
  const {t} = useLingui()
  const row = useRow()
  useSheetTitle(t`Share with whom?`)
  return (
    <SheetScroll fit>
      <SheetNoteText>{t`The next piece that you free belongs to you both.`}</SheetNoteText>
      <View style={[row, styles.faces]}>
        {candidates.map(candidate => (
          <Candidate
            key={candidate.seat}
            {...candidate}
            size={size}
            onPress={() => onDeclare(candidate.seat)}
          />
        ))}
      </View>
    </SheetScroll>
  )
}

const RING = 3

type CandidateProps = RedoufCandidate & {size: number; onPress: () => void}

/**
 * Without a `skin` the seat number stands in for it, so seat 2 gets skin 2; 0 is kept as a skin,
 * as only undefined falls back.
 */
function Candidate({seat, name, colour = S.glassLine, skin = seat, size, onPress}: CandidateProps) {
  const {t} = useLingui()
  const {ink} = useSheetInk()
  // Used for the spoken label alone; the text under the face shows the name as it is given.
  const partner = iso(name)
  // React Native counts a border as part of the width. A face of 56 gives a side of 68, the ring
  // takes 3 at each edge, and 3 remain free around the face. The whole candidate is then 68 + 32 =
  // 100 wide.
  const side = size + 4 * RING
  const ring = {width: side, height: side, borderRadius: scap(side), borderColor: colour}
  return (
    <Pressable
      testID={`sigRedoufFor-${seat}`}
      role="button"
      accessibilityLabel={t`Share with ${partner}`}
      accessibilityHint={t`The next piece that you free belongs to you both.`}
      onPress={onPress}
      style={({pressed}) => [styles.candidate, {width: side + 32}, pressed && styles.pressed]}
    >
      <View style={[styles.ring, ring]}>
        <InitialFace name={name} skin={skin} size={size} />
      </View>
      <Text numberOfLines={1} style={[styles.name, {color: ink}]}>
        {name}
      </Text>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  faces: {justifyContent: 'center', flexWrap: 'wrap', gap: 8, paddingTop: 8, paddingBottom: 16},
  candidate: {alignItems: 'center', gap: 6, paddingVertical: 8},
  pressed: {opacity: 0.7},
  ring: {borderWidth: RING, alignItems: 'center', justifyContent: 'center'},
  name: {fontSize: SFONT.base, lineHeight: 20, fontWeight: '600', textAlign: 'center'},
})
