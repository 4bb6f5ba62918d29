/*
 * Draws the head of an author's page: a coloured cover with a large sign, the avatar, the name and
 * the count of texts on it, then the bio and the follow button below. The slug picks the sign and
 * its colour, so an author keeps the same look on each visit. PortraitWaiting holds the place with
 * grey shapes under the same outer style.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Bone} from '@/components/library/Bone'
import {Hieroglyph} from '@/components/library/Hieroglyph'
import {LibraryAuthorAvatar} from '@/components/library/LibraryAuthorAvatar'
import {LibraryGradientCover} from '@/components/library/LibraryGradientCover'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import type {LibraryAuthor} from '@/lib/library/api/types'
import {coverInksForSlug, SPACE} from '@/lib/library/look'
import {FollowAuthor} from './FollowAuthor'

const HEIGHT = 196
/**
 * Slightly less than HEIGHT, which puts the sign's top at (196 - 188) / 2 = 4 and so centres it on
 * the cover.
 */
const SIGN = 188

/** An author’s face in colours of their own, and who they are. */
export function Portrait({author}: {author: LibraryAuthor}) {
  const {t} = useLingui()
  const {textStart, alignStart, atEnd} = useReading()
  // The count line is left out at zero. Comparing with "> 0" matters there, as a bare 0 before
  // "&&" would itself be rendered.
  const {slug, name, bio, avatar_url, document_count: count} = author
  return (
    <View style={styles.portrait}>
      <LibraryGradientCover slug={slug} height={HEIGHT}>
        <View style={[styles.sign, atEnd(-SPACE.sm)]}>
          <Hieroglyph slug={slug} size={SIGN} stroke={0.4} color={coverInksForSlug(slug).shine} />
        </View>
        <View style={[a.flex_1, a.justify_end, alignStart, {padding: SPACE.lg, gap: SPACE.md}]}>
          <LibraryAuthorAvatar uri={avatar_url} name={name} size="lg" style={styles.face} />
          <View>
            <Text style={[a.text_3xl, a.font_bold, textStart, styles.words]}>{name}</Text>
            {count > 0 && (
              <Text style={[a.text_sm, textStart, styles.words]}>
                {t`${plural(count, {one: '# text', other: '# texts'})}`}
              </Text>
            )}
          </View>
        </View>
      </LibraryGradientCover>
      {!!bio && <Text style={[a.text_md, a.leading_snug, textStart]}>{bio}</Text>}
      <FollowAuthor slug={slug} />
    </View>
  )
}

/**
 * The first bone is as high as the cover, so the page hardly moves when the portrait takes over.
 */
export const PortraitWaiting = () => (
  <View style={styles.portrait}>
    <Bone width="100%" height={HEIGHT} borderRadius={20} />
    <Bone width="88%" height={16} />
    <Bone width={104} height={38} borderRadius={19} />
  </View>
)

/**
 * The words are white on a cover whose colours differ by author, and the dark shadow keeps them
 * readable on light ones.
 */
const styles = StyleSheet.create({
  portrait: {gap: SPACE.md, paddingHorizontal: SPACE.lg, paddingBottom: SPACE.xl},
  sign: {position: 'absolute', top: (HEIGHT - SIGN) / 2, opacity: 0.8},
  face: {backgroundColor: '#FFFFFF'},
  words: {
    color: '#FFFFFF',
    textShadowColor: 'rgba(0,0,0,0.7)',
    textShadowOffset: {width: 0, height: 1.5},
    textShadowRadius: 6,
  },
})
