/*
 * Edits a project and its shop in one form, though the backend keeps them as two records.
 * ShopEditPage waits for both and then mounts Form, which takes a snapshot of the stored values.
 * Fields and place are edited apart from each other, and at each render they are compared with
 * that snapshot. Saving splits the difference into one body for the project and one for the shop,
 * writes both side by side, and reports the first refusal or leaves the page. Without a shop, the
 * picture and the place are not shown.
 */
import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {useState} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {useOnce} from '@/base/useOnce'
import {useSaved} from '@/components/business/why-not'
import {useReading} from '@/components/kit/reading'
import {Loader} from '@/components/Loader/Loader'
import {SHEET, SheetEditor, SheetField, SheetScroll, useSheetInk} from '@/components/MirvakSheet'
import {usePickPhoto} from '@/components/photos/usePickPhoto'
import {TownField} from '@/components/places/TownField'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import type {Project} from '@/lib/business/api/projects'
import type {DraftPlace} from '@/lib/business/draft/draft'
import {LONGEST_STREET, NAME_MAX} from '@/lib/business/limits'
import {ABOUT_MAX} from '@/lib/shop/limits'
import {initialOf} from '@/lib/strings/initials'
import type {StoreProfile} from '@/lib/trade/api/types'
import {
  inTown,
  offeredStreet,
  type PlaceChange,
  typedStreet,
} from '@/screens/business/NewProject/place'
import {useProjectBundle} from '@/state/business/bundle'
import {useSaveProject, useSaveProjectStore} from '@/state/business/queries/manage'
import {useOpenForm, useOpenState} from '@/state/kept-forms'
import {useHaptics} from '@/state/preferences/useHaptics'
import {PlusHead} from './kit'
import type {PlusPageProps} from './PlusPage'
import {useLeave, Waiting} from './pieces'

/** Room for a text that is longer already: a field with too little cuts it off at the first letter typed. */
const roomFor = (most: number, stored: string) => Math.max(most, stored.length)

/** A shop's face, name, words and place, as people see them. */
export function ShopEditPage({route, isTop, back}: PlusPageProps) {
  const {t} = useLingui()
  // The route can be that of any page in the sheet; the check narrows it to the one that has this
  // id.
  const id = route.name === 'shop' ? route.id : ''
  const {project, store} = useProjectBundle(id)
  // An error beside data that is already there is no failure here: the form goes on with what it
  // has.
  const failed = [project, store].find(({isError, data}) => isError && data === undefined)
  // A store of null is an answer too, namely a project without a shop, so only undefined means
  // that it is still to come.
  if (project.data && store.data !== undefined) {
    return <Form project={project.data} store={store.data} isTop={isTop} back={back} />
  }
  const retry = () => void Promise.all([project.refetch(), store.refetch()])
  return (
    <SheetScroll>
      <PlusHead title={t`Your shop`} />
      <Waiting error={failed?.error} retry={retry} />
    </SheetScroll>
  )
}

/**
 * By the time Form mounts both have been loaded, and null for the store means that there is none.
 */
interface Props extends Pick<PlusPageProps, 'isTop' | 'back'> {
  project: Project
  store: StoreProfile | null
}

/** Changes, by the names that the backend has for them. */
function changesOf<Fields extends object>(before: Fields, after: Fields): Partial<Fields> {
  // Compares with !==, so it suits plain values such as texts; an object made anew would count as
  // changed each time. From {name: 'A', city: 'X'} to {name: 'B', city: 'X'} it gives {name: 'B'}.
  const pairs = Object.entries(after).filter(
    ([name, value]) => value !== before[name as keyof Fields],
  )
  return Object.fromEntries(pairs) as Partial<Fields>
}

function Form({project, store, isTop, back}: Props) {
  const {t} = useLingui()
  const {isBusy, once} = useOnce()
  const saved = useSaved(useLeave({isTop, back}))
  const {mutateAsync: saveProject} = useSaveProject(project.id)
  const {mutateAsync: saveStore} = useSaveProjectStore(project.id)
  // Taken once, when the form mounts. If a refetch brings new data meanwhile, the user's changes
  // are still measured against what the form began with. An empty shop name or description falls
  // back to the project's, so the field does not start out blank.
  const [before] = useState(() => ({
    title: project.title,
    name: store?.storeName || project.title,
    about: store?.storeDescription || project.description || '',
    logo: store?.logoUrl ?? '',
    city: store?.city ?? '',
    country: store?.country ?? undefined,
    address: store?.address ?? '',
  }))
  // The key holds the project's id, so the kept texts of one shop do not turn up in another's
  // form.
  const {form, change} = useOpenForm(`project ${project.id}`, before)
  const {city, country = null, address} = before
  // The place is kept under a key of its own because its parts change together: a new town can
  // also change the street. It counts as sure from the start if a town is stored.
  const [place, setPlace] = useOpenState<DraftPlace>(`project ${project.id}: place`, {
    city,
    country,
    address,
    sure: !!city,
  })
  // Takes a function from the present place to the next one. Where that gives nothing, town and
  // street are emptied and the stored country stays.
  const move = (to: PlaceChange) =>
    setPlace(now => to(now) ?? {city: '', country, address: '', sure: false})
  // A picked picture enters the form as a typed text does: it shows at once, counts as a change,
  // and reaches the shop only with the save.
  const photo = usePickPhoto(logo => change({logo}), [1, 1])
  // A shop can be called otherwise than its project. Where both have one name, they keep one.
  const hasTwoNames = before.name !== before.title
  // With two different texts the field shows the shop's, and only the shop is written, so the
  // project's own description survives. If the shop has none, or both are alike, a change goes to
  // both.
  const hasTwoTexts = !!store?.storeDescription && store.storeDescription !== project.description
  const name = form.name.trim()
  // With one name for both, title follows name: 'Bakery' changed to 'Bread' gives title and name
  // 'Bread'. Texts are trimmed first, so a space typed at the end is no change. A country of null
  // becomes the stored one, as null against undefined would otherwise look like a change.
  const changes = changesOf(before, {
    ...form,
    name,
    title: hasTwoNames ? form.title.trim() : name,
    about: form.about.trim(),
    address: place.address.trim(),
    city: place.city,
    country: place.country ?? before.country,
  })
  // Enough to warn before the page is left, but not to save: that also needs a name and a title
  // that are not blank.
  const isChanged = Object.keys(changes).length > 0

  const save = async () => {
    // `where` takes what is left over: city, country and address, each only if it changed.
    const {title, name: storeName, about, logo, ...where} = changes
    // Hides the prop of the same name: from here on `project` is the body to send. The tests are
    // against undefined because an emptied text is '' and has to be sent as well.
    const project = {
      ...(title !== undefined && {title}),
      ...(about !== undefined && !hasTwoTexts && {description: about}),
    }
    // The same changes under the shop's own names: name becomes storeName, about storeDescription,
    // and logo logoUrl.
    const shop = {
      ...where,
      ...(storeName !== undefined && {storeName}),
      ...(about !== undefined && {storeDescription: about}),
      ...(logo !== undefined && {logoUrl: logo}),
    }
    // Each is tried, whatever becomes of the other.
    const writes = await Promise.allSettled([
      Object.keys(project).length ? saveProject(project) : undefined,
      store && Object.keys(shop).length ? saveStore(shop) : undefined,
    ])
    // A write that was not needed is undefined and counts as fulfilled. If both are refused, the
    // project's reason is the one shown, as it stands first.
    const refused = writes.find(({status}) => status === 'rejected')
    if (refused) saved.fail((refused as PromiseRejectedResult).reason)
    else saved.ok()
  }
  return (
    <SheetEditor
      title={store ? t`Your shop` : t`Your project`}
      testID="shopSave"
      dirty={isChanged && !!name && !!form.title.trim()}
      unsaved={isChanged}
      waits
      saving={isBusy}
      onSave={() => {
        // Saved now, the shop would lose it.
        if (photo.isBusy) Toast.show(t`The photos are still on their way.`)
        else once(save)
      }}
    >
      {store && <Face name={form.name} logo={form.logo} photo={photo} />}
      {hasTwoNames && (
        <SheetField
          testID="shopTitle"
          label={t`Name of the project`}
          hint={t`Appears on its pages on the web`}
          autoCapitalize="words"
          maxLength={roomFor(NAME_MAX, before.title)}
          value={form.title}
          onChangeText={title => change({title})}
        />
      )}
      <SheetField
        testID="shopName"
        label={hasTwoNames ? t`Name of the shop` : t`Name`}
        hint={t`What people know it by`}
        autoCapitalize="words"
        maxLength={roomFor(NAME_MAX, before.name)}
        value={form.name}
        onChangeText={name => change({name})}
      />
      <SheetField
        testID="shopAbout"
        label={t`About it`}
        placeholder={t`What makes it special?`}
        hint={t`A few sentences for people who do not know it yet`}
        multiline
        maxLength={roomFor(ABOUT_MAX, before.about)}
        value={form.about}
        onChangeText={about => change({about})}
      />
      {store && (
        <>
          <TownField
            testID="shopTown"
            town={{...place, country: place.country ?? undefined}}
            onChange={town => move(inTown(town))}
            onStreet={(line, isHere) => move(offeredStreet(line, isHere))}
          />
          <SheetField
            testID="shopStreet"
            label={t`Street and number`}
            hint={t`You can leave this out`}
            maxLength={roomFor(LONGEST_STREET, before.address)}
            value={place.address}
            onChangeText={address => move(typedStreet(address))}
          />
        </>
      )}
    </SheetEditor>
  )
}

interface FaceProps {
  name: string
  logo: string
  photo: ReturnType<typeof usePickPhoto>
}

/**
 * The round picture with its caption, all one button. Without a logo it shows the initial of the
 * name as it is being typed. While a photo is on its way the button is disabled, so a second pick
 * cannot start, and a shade with a loader lies over the picture.
 */
function Face({name, logo, photo: {isBusy, pick}}: FaceProps) {
  const {t} = useLingui()
  const haptic = useHaptics()
  const {button, ink, quiet} = useSheetInk()
  const {row, textStart} = useReading()
  return (
    <Pressable
      testID="shopFace"
      role="button"
      accessibilityLabel={logo ? t`Change the picture` : t`Add a picture`}
      accessibilityHint={t`People know your shop by it`}
      aria-busy={isBusy}
      disabled={isBusy}
      onPress={() => {
        haptic('Light')
        pick('library')
      }}
      style={({pressed}) => [row, styles.row, pressed && {opacity: 0.7}]}
    >
      <View style={[styles.face, {backgroundColor: button}]}>
        {logo ? (
          <Image
            accessibilityIgnoresInvertColors
            source={{uri: logo}}
            contentFit="cover"
            style={[a.absolute, a.inset_0]}
          />
        ) : (
          <Text style={[styles.letter, {color: ink}]}>{initialOf(name, '')}</Text>
        )}
        {isBusy && (
          <View style={[a.absolute, a.inset_0, styles.busy]}>
            <Loader size="lg" fill="#FFFFFF" />
          </View>
        )}
      </View>
      <View style={a.flex_1}>
        <Text style={[a.text_md, a.font_semi_bold, textStart, {color: ink}]}>
          {logo ? t`Change the picture` : t`Add a picture`}
        </Text>
        <Text style={[a.text_sm, a.leading_snug, textStart, {color: quiet}]}>
          {t`People know your shop by it`}
        </Text>
      </View>
    </Pressable>
  )
}

/**
 * The radius of the face is half its 72, which makes a circle, and the hidden overflow cuts the
 * picture and the busy shade to it.
 */
const styles = StyleSheet.create({
  row: {alignItems: 'center', gap: 16, paddingHorizontal: SHEET.SIDE, paddingVertical: 10},
  face: {
    width: 72,
    height: 72,
    borderRadius: 36,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
  },
  letter: {fontSize: 28, lineHeight: 34, fontWeight: '700'},
  busy: {backgroundColor: 'rgba(0,0,0,0.35)', alignItems: 'center', justifyContent: 'center'},
})
