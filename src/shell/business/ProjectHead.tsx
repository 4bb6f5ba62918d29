/*
 * Draws the top of a project's page: its photo, and below it the title with a line saying what it
 * is and, where known, its town. Pressing the words only calls onEdit, while pressing the photo
 * picks a new one from the library and saves it at once. The photo shown comes from the latest
 * successful save first and from the project record second, so a new picture does not wait for the
 * record to be read again.
 */
import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {Pressable, StyleSheet, View} from 'react-native'
import {useWhyNot} from '@/components/business/why-not'
import {CameraRIcon} from '@/components/icons/CameraRIcon'
import {PencilLine_Stroke2_Corner0_Rounded as Pencil} from '@/components/icons/PencilLine'
import {useReading} from '@/components/kit/reading'
import {Loader} from '@/components/Loader/Loader'
import {SHEET, useSheetInk} from '@/components/MirvakSheet'
import {usePickPhoto} from '@/components/photos/usePickPhoto'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import type {Project} from '@/lib/business/api/projects'
import {upperFirst} from '@/lib/strings/text'
import {whatOf} from '@/screens/business/explore/what'
import {useWhatWord} from '@/screens/business/explore/words'
import type {ProjectBundle} from '@/state/business/bundle'
import {useSaveProject} from '@/state/business/queries/manage'
import {useHaptics} from '@/state/preferences/useHaptics'

interface Props {
  project: Project
  bundle: ProjectBundle
  onEdit: () => void
}

/** The project's picture and name. Each leads to its change. */
export function ProjectHead({project, bundle, onEdit}: Props) {
  const {t, i18n} = useLingui()
  const {ink, quiet, mark} = useSheetInk()
  const {inLine, row, textStart} = useReading()
  const whatWord = useWhatWord()
  const {kind, store} = bundle
  // The locale goes along because capitals differ between languages: in Turkish, i becomes İ.
  const what = upperFirst(whatWord(whatOf(project, kind)), i18n.locale)
  // False for a page, undefined while the store is not loaded or has no city, and an empty string
  // for a city of spaces only, so inLine is handed more than plain text here.
  const town = kind !== 'page' && store.data?.city?.trim()
  return (
    <View style={styles.head}>
      <Cover project={project} />
      <Pressable
        testID="projectEdit"
        role="button"
        accessibilityLabel={project.title}
        accessibilityHint={t`Changes its name, its words and where it is`}
        onPress={onEdit}
        style={({pressed}) => [row, styles.words, pressed && styles.pressed]}
      >
        <View style={a.flex_1}>
          <Text emoji numberOfLines={3} style={[styles.name, textStart, {color: ink}]}>
            {project.title}
          </Text>
          <Text numberOfLines={1} style={[a.text_sm, textStart, {color: quiet}]}>
            {inLine(what, town)}
          </Text>
        </View>
        <Pencil size="md" style={{color: mark}} />
      </Pressable>
    </View>
  )
}

/**
 * Has two looks, chosen by whether there is a photo: 16 to 9 with a small camera in the corner, or
 * a strip 112 high with a larger camera and words. While the picker is busy, a loader takes the
 * place of the camera in both, and the cover can't be pressed.
 */
function Cover({project: {id, thumbnailUrl}}: {project: Project}) {
  const {t} = useLingui()
  const haptic = useHaptics()
  const whyNot = useWhyNot()
  const {button, mark, ink, ground} = useSheetInk()
  const {atEnd} = useReading()
  // Both variables and isSuccess describe the latest save. While one runs, or after it has failed,
  // isSuccess is false and the record's photo is shown; only a finished save puts its own address
  // first.
  const {mutateAsync: save, variables, isSuccess} = useSaveProject(id)
  // The promise of the save goes back to the picker. A failure is caught here and shown as a
  // toast, so the picker sees no rejection.
  const {isBusy, pick} = usePickPhoto(url =>
    save({thumbnailUrl: url}).catch(error =>
      Toast.showError(error, whyNot(error, t`The photo was not saved. Please try again.`)),
    ),
  )
  // The record follows a moment later.
  const photo = (isSuccess && variables?.thumbnailUrl) || thumbnailUrl
  return (
    <Pressable
      testID="projectCover"
      role="button"
      accessibilityLabel={photo ? t`Change the photo` : t`Add a photo`}
      accessibilityHint={t`It is the first thing people see`}
      aria-busy={isBusy}
      disabled={isBusy}
      onPress={() => {
        haptic('Light')
        pick('library')
      }}
      style={({pressed}) => [
        styles.cover,
        photo ? styles.wide : styles.empty,
        {backgroundColor: button},
        pressed && styles.pressed,
      ]}
    >
      {!!photo && (
        <Image
          accessibilityIgnoresInvertColors
          source={{uri: photo}}
          contentFit="cover"
          transition={160}
          style={[a.absolute, a.inset_0]}
        />
      )}
      {isBusy ? (
        <Loader size="xl" />
      ) : photo ? (
        <View style={[styles.camera, atEnd(10), {backgroundColor: ground}]}>
          <CameraRIcon size={18} style={{color: ink}} />
        </View>
      ) : (
        <>
          <CameraRIcon size={26} style={{color: mark}} />
          <Text style={[a.text_sm, a.font_semi_bold, {color: ink}]}>{t`Add a photo`}</Text>
        </>
      )}
    </Pressable>
  )
}

const styles = StyleSheet.create({
  head: {paddingHorizontal: SHEET.SIDE, paddingTop: 4, paddingBottom: 12, gap: 14},
  cover: {
    borderRadius: 18,
    borderCurve: 'continuous',
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
  },
  wide: {aspectRatio: 16 / 9},
  empty: {height: 112},
  camera: {
    position: 'absolute',
    bottom: 10,
    width: 36,
    height: 36,
    borderRadius: 18,
    alignItems: 'center',
    justifyContent: 'center',
  },
  words: {alignItems: 'center', gap: 12, minHeight: 44},
  name: {fontSize: 24, lineHeight: 30, fontWeight: '700'},
  pressed: {opacity: 0.7},
})
