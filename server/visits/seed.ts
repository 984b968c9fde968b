// More of the member's appointments: the states that booking's own seed lacks, and a second page of past ones.
import { APPOINTMENT as AT } from '@/api/appointments'
import { allAddresses } from '../address/addresses'
import { appointments } from '../booking/appointments'
import { seedAppointment } from '../booking/seed'
import { MINUTE } from '../units'

appointments.alsoSeed('visits', (_, world) => {
  const [OXYGEN, GRAPHENE, CLINIC, FLORA] = [4101, 4106, 4109, 4110]
  // A copy of the first address, so the address book's own entry is not handed over.
  const atHome = { address: { ...allAddresses(world)[0]! } }
  // A step that was reached the given number of minutes before now.
  const ago = (status: number, minutes: number) => ({ status, at: world.now() - minutes * MINUTE, remark: '' })
  seedAppointment(world, 47000031, OXYGEN, AT.unpaid, 5, { placeId: 3001 })
  // The steps are spelled out oldest first. The running one began two minutes ago, and the timer
  // that ends such sessions reads its start from there.
  seedAppointment(world, 47000032, GRAPHENE, AT.running, 0, {
    placeId: 3006,
    writeOffWay: 1,
    steps: [ago(AT.toArrive, 900), ago(AT.arrived, 10), ago(AT.running, 2)],
  })
  seedAppointment(world, 47000033, CLINIC, AT.toShip, 5, atHome)
  seedAppointment(world, 47000034, CLINIC, AT.toComplete, 1, atHome)
  seedAppointment(world, 47000035, FLORA, AT.toConfirm, 7, atHome)
  seedAppointment(world, 47000036, FLORA, AT.toComplete, -1, atHome)
  // Thirteen finished ones, seven days apart: the offsets run from -40 to -124 and the ids from
  // 47000040 to 47000052.
  for (let n = 0; n < 13; n++)
    seedAppointment(world, 47000040 + n, OXYGEN, AT.done, -40 - 7 * n, { placeId: 3006, writeOffWay: 1 })
})
