import {act, fireEvent, render, renderHook, screen, waitFor} from '@testing-library/react'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {preview} from '@/platform/preview'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {App, closeApp, openApp, signIn, useBackend} = await import('@/state/queries/testing')
const {useHere} = await import('@/state/places/here')
const {useFoundPlaces} = await import('@/state/places/find')
const {useSavedPlaces, useSavePlace, useSavedPlaceTitle} = await import('@/state/places/saved')
const {LocationOff} = await import('./LocationOff')
const {PlaceChooser} = await import('./PlaceChooser')
const {SavePlaceOffer} = await import('./SavePlaceOffer')
const {TownField} = await import('./TownField')

const place = {latitude: 34.02, longitude: -6.83, city: 'Rabat', isoCountryCode: 'ma'}

afterEach(() => {
  closeApp()
  sandbox.faults.clear()
  preview.permissions.location = 'undetermined'
  preview.place = undefined
})
afterAll(() => sandbox.close())

const found = (text: string) => screen.findByText(text, {}, {timeout: 3000})

test('a town is sure once it is picked, and no longer when it is typed over', async () => {
  const onChange = vi.fn()
  const onStreet = vi.fn()
  render(
    <App>
      <TownField
        town={{city: '', country: 'MA', sure: false}}
        onChange={onChange}
        onStreet={onStreet}
      />
    </App>,
  )
  const field = await screen.findByTestId<HTMLInputElement>('townField')
  const type = (value: string) => fireEvent.change(field, {target: {value}})
  type(' sal ')
  expect(onChange).toHaveBeenLastCalledWith({city: 'sal', country: 'MA', sure: false})
  fireEvent.click(await found('Salé'))
  const sale = {city: 'Salé', country: 'MA', lat: 34.045, lng: -6.812, sure: true}
  expect(onChange).toHaveBeenLastCalledWith(sale)
  expect(field.value).toBe('Salé')
  expect(screen.queryByTestId('townFieldResults')).toBeNull()
  expect(onStreet).not.toHaveBeenCalled()

  type('12 rue oued ziz')
  fireEvent.click(await found('Rue Oued Ziz 12'))
  expect(onStreet).toHaveBeenLastCalledWith('Rue Oued Ziz 12, Agdal')
  expect(onChange).toHaveBeenLastCalledWith(expect.objectContaining({city: 'Rabat', sure: true}))
  type('  ')
  expect(onChange).toHaveBeenLastCalledWith(undefined)
})

test('the phone’s place comes too late for who has typed meanwhile', async () => {
  preview.permissions.location = 'granted'
  preview.place = place
  const onPick = vi.fn()
  const pickHere = async () => fireEvent.click(await screen.findByTestId('placeHere'))
  render(
    <App>
      <PlaceChooser onPick={onPick} />
    </App>,
  )
  await pickHere()
  const field = screen.getByTestId<HTMLInputElement>('placeChooserField')
  fireEvent.change(field, {target: {value: 'oued ziz'}})
  await found('Rue Oued Ziz')
  expect(onPick).not.toHaveBeenCalled()
  fireEvent.change(field, {target: {value: ''}})
  await pickHere()
  await waitFor(() => expect(onPick).toHaveBeenCalledOnce())
})

test('words that come late stand in the field until somebody types', async () => {
  const page = (words?: string) => (
    <App>
      <PlaceChooser words={words} onPick={vi.fn()} />
    </App>
  )
  const {rerender} = render(page())
  const field = await screen.findByTestId<HTMLInputElement>('placeChooserField')
  rerender(page('Rue Oued Ziz'))
  expect(field.value).toBe('Rue Oued Ziz')
  fireEvent.change(field, {target: {value: ''}})
  rerender(page('Rue Oued Ziz 12'))
  expect(field.value).toBe('')
})

test('one home at a time, and one place however often the answer is lost', async () => {
  const app = await openApp(sandbox.accounts.amina, () => {
    useBackend()
    return {places: useSavedPlaces(), titleOf: useSavedPlaceTitle(), save: useSavePlace()}
  })
  const titles = () => app.now.places.map(app.now.titleOf)
  await app.find(({places}) => places.length === 2)
  expect(titles()).toEqual(['Home', 'Work'])

  const gym = {kind: 'other', name: 'The gym', label: 'Rue Oued Ziz 12', lat: 34, lng: -6.85}
  sandbox.faults.next('/api/v1/places/saved', {lose: true, method: 'POST'})
  await act(() => app.now.save.mutateAsync(gym))
  await act(() => app.now.save.mutateAsync({...gym, kind: 'home', name: undefined}))
  await app.find(({places}) => places[2]?.kind === 'home')
  expect(titles()).toEqual(['Work', 'The gym', 'Home'])
})

function Offer() {
  useBackend()
  return <SavePlaceOffer place={{label: 'Rue du Vent 5', lat: 34.5, lng: -6.85}} />
}

test('no home takes the place of one that is still being read', async () => {
  const slow = sandbox.faults.hold('/api/v1/places/saved', {method: 'GET', times: 9})
  render(
    <App>
      <Offer />
    </App>,
  )
  await signIn(sandbox.accounts.amina)
  await slow.arrived
  expect(screen.queryByTestId('savePlace')).toBeNull()
  slow.letGo()
  fireEvent.click(await screen.findByTestId('savePlace', {}, {timeout: 3000}))
  fireEvent.click(screen.getByTestId('savePlace-home'))
  await screen.findByTestId('savePlaceReplace')
})

test('the phone’s place stays while it is looked for again', async () => {
  const {result} = renderHook(() => useHere())
  expect(result.current.status).toBe('looking')
  await waitFor(() => expect(result.current.status).toBe('denied'))
  preview.permissions.location = 'granted'
  preview.place = place
  act(() => result.current.retry())
  await waitFor(() => expect(result.current).toMatchObject({status: 'done', point: {lat: 34.02}}))
  preview.permissions.location = 'denied'
  act(() => result.current.retry())
  expect(result.current).toMatchObject({status: 'looking', point: {lat: 34.02}})
  await waitFor(() => expect(result.current).toMatchObject({status: 'denied', point: {lat: 34.02}}))
})

test('a geocoder that is down is not one that knows no such place', async () => {
  let words = 'oued ziz'
  sandbox.faults.next('/geocoder/*', {status: 503})
  const app = await openApp(undefined, () => useFoundPlaces(words))
  const {retry} = await app.find(now => now.hasFailed && now)
  act(retry)
  expect(await app.find(({places}) => places[0]?.name)).toBe('Rue Oued Ziz')
  words = 'nowhere'
  app.redraw()
  expect(app.now.places).toEqual([])
  await app.find(({isNone}) => isNone)
})

test('who comes back from the settings is looked for again, and only then', async () => {
  const onReturn = vi.fn()
  render(
    <App>
      <LocationOff line="Nobody finds you." onReturn={onReturn} />
    </App>,
  )
  const leave = () => act(() => preview.appState.set('background'))
  const comeBack = () => act(() => preview.appState.set('active'))
  const settings = await screen.findByTestId('locationOffSettings')
  leave()
  comeBack()
  expect(onReturn).not.toHaveBeenCalled()
  fireEvent.click(settings)
  expect(preview.opened).toContain('app-settings:')
  leave()
  expect(onReturn).not.toHaveBeenCalled()
  comeBack()
  leave()
  comeBack()
  expect(onReturn).toHaveBeenCalledOnce()
})
