import type { Row } from '@/records'
import { baseOf } from '@/server/outside'
import { settings } from '@/settings'
import type { Marker } from '@/ui/MarkerMap.vue'

const given = (value: unknown) => value !== null && value !== undefined && value !== ''

/** Markers for the projects that have valid coordinates. */
export const markersOf = (projects: Row[]): Marker[] =>
  projects
    .filter(({ pLongitude, pLatitude }) => given(pLongitude) && given(pLatitude))
    .map(({ pLongitude, pLatitude, pName }) => ({
      longitude: Number(pLongitude),
      latitude: Number(pLatitude),
      title: String(pName ?? ''),
    }))
    .filter(({ longitude, latitude }) => Math.abs(longitude) <= 180 && Number.isFinite(latitude))

const number = (text: string) => (text.trim() && Number.isFinite(Number(text)) ? Number(text) : undefined)

export const tiles = () => baseOf(settings.mapTiles)

export type Centre = [longitude: number, latitude: number]

/** The map's first view, from the server's setting "longitude,latitude,scale". Of several settings the last wins. */
export function viewOf(centres: string[], [east, north]: Centre = [118.62802, 32.05881]) {
  const [longitude = east, latitude = north, scale = 12] = (centres.at(-1) ?? '').split(',').map(number)
  return { longitude, latitude, scale }
}
