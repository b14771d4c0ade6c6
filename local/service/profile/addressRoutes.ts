/*
 * Keeps each person's delivery addresses, five at most, with one of them as the default. Creating
 * and updating both read a full address from the request and pass it to keepAddress, which settles
 * the default before storing it. Deleting refuses the default, so that rule still holds
 * afterwards.
 */
import { randomUUID } from "node:crypto";
import type { Fields } from "@local/service/http/Fields";
import { Refusal } from "@local/service/http/Refusal";
import type { Call, Routes } from "@local/service/http/Route";
import type { Person } from "@local/service/social/Person";
import { composeAddress } from "./places";

const MOST_ADDRESSES = 5;

/**
 * An update goes through here as well and replaces the whole address, so optional fields that the
 * request omits are emptied and not kept.
 */
function readAddress(id: string, body: Fields) {
  const optionalText = (name: string) => (body.has(name) ? body.text(name) : "");
  const fields = {
    id,
    full_name: body.text("full_name"),
    phone_number: body.text("phone_number"),
    name: body.text("name"),
    detail_address: optionalText("detail_address"),
    country: optionalText("country"),
    province: optionalText("province"),
    district: optionalText("district"),
    ward: optionalText("ward"),
    latitude: body.has("latitude") ? body.number("latitude") : undefined,
    longitude: body.has("longitude") ? body.number("longitude") : undefined,
    is_default: body.flag("is_default"),
    note: body.has("note") ? body.record("note") : undefined,
  };
  // The display text is composed at each save and stored, so it matches the parts sent with it.
  return { ...fields, display_address: composeAddress(fields) };
}

export type Address = ReturnType<typeof readAddress>;

/** Stores the address. Among a person's addresses, exactly one is always the default. */
function keepAddress({ addresses }: Person, address: Address): Address {
  const others = [...addresses.values()].filter(({ id }) => id !== address.id);
  // The order matters. A new default first clears the others, so the next line finds none and sets
  // the flag. A first address, or a sole one sent with the flag off, becomes the default the same
  // way.
  if (address.is_default) for (const other of others) other.is_default = false;
  address.is_default = !others.some((other) => other.is_default);
  addresses.set(address.id, address);
  return address;
}

export function addAddress(person: Person, fields: Fields): Address {
  if (person.addresses.size >= MOST_ADDRESSES) throw new Refusal(400, "You can keep five addresses at most.");
  return keepAddress(person, readAddress(randomUUID(), fields));
}

function namedAddress({ body, me }: Call): Address {
  const address = me.addresses.get(body.text("address_id"));
  if (!address) throw new Refusal(404, "This address does not exist.");
  return address;
}

export const addressRoutes: Routes = {
  "address/list": ({ me }) => [...me.addresses.values()],

  "address/create": ({ body, me }) => addAddress(me, body),

  "address/update": (call) => keepAddress(call.me, readAddress(namedAddress(call).id, call.body)),

  "address/delete"(call) {
    const { id, is_default } = namedAddress(call);
    // Another address must be made the default first. A person's only address is the default, so
    // it cannot be deleted.
    if (is_default) throw new Refusal(400, "The default address cannot be deleted.");
    return call.me.addresses.delete(id);
  },
};
